/** An option of a picker or filter. `key` identifies it, and `value` is the text shown to the user. */
export interface KeyValueOption {
  key: string;
  value: string;
}
