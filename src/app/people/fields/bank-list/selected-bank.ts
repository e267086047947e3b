/** Page data through which the list hands the chosen bank's `bin` to the page that opened it. */
export const selected_bank_key = 'selected_bank_key';
