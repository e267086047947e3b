/** An option of pickers and filters: `key` is the value, `value` the text that people read. */
export interface KeyValueOption {
  key: string;
  value: string;
}
