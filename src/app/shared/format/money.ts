/** An amount of yuan in whole cents; amounts from the gateway are sometimes digits as text. */
export const centsOf = (yuan: number | string | null | undefined): number =>
  Math.round(Number(yuan ?? 0) * 100);

/** Adds yuan without the fractions of a cent that plain numbers gather: 0.1 and 0.2 make 0.3. */
export const sumOfYuan = (...amounts: readonly (number | string | null | undefined)[]): number =>
  amounts.reduce<number>((sum, amount) => sum + centsOf(amount), 0) / 100;

export const timesYuan = (amount: number | string | null | undefined, count: number): number =>
  (centsOf(amount) * count) / 100;
