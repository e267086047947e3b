/** The date as "YYYY-MM-DD" if the eight digits are one. */
function readDay(digits: string): string | null {
  const text = `${digits.slice(0, 4)}-${digits.slice(4, 6)}-${digits.slice(6, 8)}`;
  const date = new Date(`${text}T00:00:00Z`);
  // Some browsers roll 30 February over into March.
  const isReal = !text.startsWith('0000') && !isNaN(date.getTime()) && date.toISOString().startsWith(text);
  return isReal ? text : null;
}

const weights = [7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2];
/** First two digits: the province, 81 to 83 on the residence permits for Hong Kong, Macao and Taiwan. */
const provinces = /^(1[1-5]|2[1-3]|3[1-7]|4[1-6]|5[0-4]|6[1-5]|71|8[1-3])/;

/** The 18-character resident identity number: province, a past birth date and the check character must be right. */
export function isIdentityCardNo(value: unknown): boolean {
  const number = String(value ?? '').toUpperCase();
  if (!/^\d{17}[\dX]$/.test(number) || !provinces.test(number)) {
    return false;
  }
  const birthday = readDay(number.slice(6, 14));
  if (!birthday || birthday < '1900' || Date.parse(`${birthday}T00:00:00+08:00`) > Date.now()) {
    return false;
  }
  const sum = weights.reduce((total, weight, index) => total + weight * Number(number[index]), 0);
  return '10X98765432'[sum % 11] === number[17];
}

/** Birthday ("YYYY-MM-DD") and gender of an identity number, or null if the number is invalid. */
export function readIdentityCard(value: unknown): { birthday: string; gender: 'Male' | 'Female' } | null {
  if (!isIdentityCardNo(value)) {
    return null;
  }
  const number = String(value);
  return { birthday: readDay(number.slice(6, 14))!, gender: Number(number[16]) % 2 ? 'Male' : 'Female' };
}

/** Permanent residence cards of foreigners: three letters and 12 digits, or the newer 18 digits that begin with 9. */
export function isForeignPermanentResidentId(value: unknown): boolean {
  return /^([A-Za-z]{3}\d{12}|9\d{17})$/.test(String(value ?? ''));
}

export interface ForeignPermanentIdInfo {
  birthday: string | null;
  gender: null;
}

export function getForeignPermanentIdInfo(value: unknown): ForeignPermanentIdInfo {
  const number = String(value ?? '');
  return { birthday: /^9\d{17}$/.test(number) ? readDay(number.slice(6, 14)) : null, gender: null };
}
