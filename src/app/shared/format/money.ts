/** Converts yuan to cents. The gateway sends some amounts as text. */
export const centsOf = (yuan: number | string | null | undefined): number =>
  Math.round(Number(yuan ?? 0) * 100);

/** Adds amounts in yuan without rounding errors: 0.1 + 0.2 is exactly 0.3. */
export const sumOfYuan = (...amounts: readonly (number | string | null | undefined)[]): number =>
  amounts.reduce<number>((sum, amount) => sum + centsOf(amount), 0) / 100;

/**
 * Rounds the amount by which a price exceeds the travel policy's limit to whole yuan. Less than one yuan
 * becomes 1, not 0.
 */
export function excessInYuan(amount: number | string | null | undefined): number {
  const yuan = Number(amount ?? 0);
  return yuan > 0 ? Math.max(1, Math.round(yuan)) : 0;
}

/**
 * Formats an amount as "￥1360" or "￥74.50". With `hasCents`, whole amounts have decimals, too: "￥1360.00".
 */
export function yuanText(amount: number | string | null | undefined, hasCents = false): string {
  if (amount == null || amount === '') return '';
  const yuan = Number(amount);
  if (Number.isNaN(yuan)) return `￥${amount}`;
  return `${yuan < 0 ? '-' : ''}￥${Math.abs(yuan).toFixed(hasCents || centsOf(yuan) % 100 ? 2 : 0)}`;
}

/** Formats an amount without "￥", such as "1360" or "74.50". For pages that show the currency themselves. */
export const plainYuan = (amount: number | string | null | undefined): string =>
  yuanText(amount).replace('￥', '');

/** Formats an amount for sentences, such as "450元" or "74.50元". A missing amount is 0. */
export const inYuan = (amount: number | string | null | undefined): string => `${plainYuan(amount || 0)}元`;
