/** The key under which the bank list returns the selected bank, as the `bin` of its record. */
export const selected_bank_key = 'selected_bank_key';
