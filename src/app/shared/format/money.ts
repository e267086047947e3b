/** An amount of yuan in whole cents; amounts from the gateway are sometimes digits as text. */
export const centsOf = (yuan: number | string | null | undefined): number =>
  Math.round(Number(yuan ?? 0) * 100);

/** Adds amounts in yuan without rounding errors: 0.1 and 0.2 make 0.3. */
export const sumOfYuan = (...amounts: readonly (number | string | null | undefined)[]): number =>
  amounts.reduce<number>((sum, amount) => sum + centsOf(amount), 0) / 100;

/** The amount above a travel standard, in whole yuan. A few cents count as 1, or they would show as 0. */
export function excessInYuan(amount: number | string | null | undefined): number {
  const yuan = Number(amount ?? 0);
  return yuan > 0 ? Math.max(1, Math.round(yuan)) : 0;
}

/** "￥1360", and with cents always two places: "￥74.50". `hasCents` writes them out for whole yuan, too. */
export function yuanText(amount: number | string | null | undefined, hasCents = false): string {
  if (amount == null || amount === '') return '';
  const yuan = Number(amount);
  if (Number.isNaN(yuan)) return `￥${amount}`;
  return `${yuan < 0 ? '-' : ''}￥${Math.abs(yuan).toFixed(hasCents || centsOf(yuan) % 100 ? 2 : 0)}`;
}

/** "1360" or "74.50", for pages that show the "￥" in another size, or a word in its place. */
export const plainYuan = (amount: number | string | null | undefined): string =>
  yuanText(amount).replace('￥', '');

/** "450元" or "74.50元", for sentences. Without an amount only "元". */
export const inYuan = (amount: number | string | null | undefined): string => `${plainYuan(amount)}元`;
