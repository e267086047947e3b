/** An option of pickers and filters: `key` is the value, `value` the text to show. */
export interface KeyValueOption {
  key: string;
  value: string;
}
