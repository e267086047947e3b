/** The type of all values in a record of constants, such as `'Adult' | 'Child' | 'Infant'`. */
export type ValueOf<T> = T[keyof T];
