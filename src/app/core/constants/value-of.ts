/** The union of the values of a constant record, so that plain texts from the gateway fit it too. */
export type ValueOf<T> = T[keyof T];
