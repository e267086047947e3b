/** The key under which the bank list returns the selected bank's `bin` to the page that opened it. */
export const selected_bank_key = 'selected_bank_key';
