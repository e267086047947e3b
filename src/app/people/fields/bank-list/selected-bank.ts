/** The bank list stores the selected bank's `bin` under this key, for the page that opened the list. */
export const selected_bank_key = 'selected_bank_key';
