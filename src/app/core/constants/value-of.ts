/** Union of the values of a constant record. A matching plain string from the gateway has this type, too. */
export type ValueOf<T> = T[keyof T];
