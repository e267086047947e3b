/** Converts eight digits to a date, "YYYY-MM-DD". Null if there is no such date. */
function readDay(digits: string): string | null {
  const text = `${digits.slice(0, 4)}-${digits.slice(4, 6)}-${digits.slice(6, 8)}`;
  const date = new Date(`${text}T00:00:00Z`);
  // For 30 February, some browsers return a day in March instead of an error.
  const isReal = !text.startsWith('0000') && !isNaN(date.getTime()) && date.toISOString().startsWith(text);
  return isReal ? text : null;
}

const weights = [7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2];
/**
 * The first two digits of an ID number are the code of the province. Residence permits for people from Hong
 * Kong, Macao and Taiwan start with 81 to 83.
 */
const provinces = /^(1[1-5]|2[1-3]|3[1-7]|4[1-6]|5[0-4]|6[1-5]|71|8[1-3])/;

/**
 * Whether this is a valid 18-digit Chinese ID number. Checks the province, the birthday and the check digit.
 */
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

/**
 * Returns the birthday ("YYYY-MM-DD") and gender that an ID number contains. Null if the number is invalid.
 */
export function readIdentityCard(value: unknown): { birthday: string; gender: 'Male' | 'Female' } | null {
  if (!isIdentityCardNo(value)) {
    return null;
  }
  const number = String(value);
  return { birthday: readDay(number.slice(6, 14))!, gender: Number(number[16]) % 2 ? 'Male' : 'Female' };
}

/** The number on permanent residence cards since 2023. Like that of an ID card, it may end in X. */
const newForeignCard = /^9\d{16}[\dX]$/i;

/**
 * Whether this is the number of a foreigner's permanent residence card: three letters and 12 digits, or the
 * number of the newer cards.
 */
export function isForeignPermanentResidentId(value: unknown): boolean {
  const number = String(value ?? '');
  return newForeignCard.test(number) || /^[A-Z]{3}\d{12}$/i.test(number);
}

export interface ForeignPermanentIdInfo {
  birthday: string | null;
  gender: null;
}

export function getForeignPermanentIdInfo(value: unknown): ForeignPermanentIdInfo {
  const number = String(value ?? '');
  return { birthday: newForeignCard.test(number) ? readDay(number.slice(6, 14)) : null, gender: null };
}
