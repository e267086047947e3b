import { halfWidth } from './forms/half-width';

export { maskDocNo } from '@app/core/logging/mask-doc-no';

/**
 * Masks a mobile number: "138****5678". Texts that don't have 11 digits aren't mobile numbers and stay as
 * they are.
 */
export function maskMobile(mobile: string | null | undefined): string {
  if (!mobile) return '';
  return /^\d{11}$/.test(mobile) ? `${mobile.slice(0, 3)}****${mobile.slice(-4)}` : mobile;
}

/**
 * Formats a card number in groups of four digits. With `masked`, pass only the last digits: "1234" becomes
 * "******** 1234".
 */
export function cardNoText(cardNo: string | null | undefined, masked = false): string {
  if (!cardNo) return '';
  return masked
    ? `******** ${cardNo}`
    : halfWidth(cardNo)
        .replace(/\D/g, '')
        .replace(/(\d{4})(?=\d)/g, '$1 ');
}

export function cutText(text: string | null | undefined, maxLength: number, withEllipsis = false): string {
  if (!text) return '';
  return text.length > maxLength ? text.slice(0, maxLength) + (withEllipsis ? '...' : '') : text;
}

const numerals = ['', '一', '二', '三', '四', '五', '六', '七', '八', '九', '十'];

export function chineseNumeral(number: number | null | undefined): string {
  return numerals[number ?? 0] ?? '';
}

export interface PostalAddress {
  readonly province?: string | null;
  readonly city?: string | null;
  readonly area?: string | null;
  readonly address?: string | null;
}

export function addressText(address: PostalAddress | null | undefined): string {
  return address
    ? [address.province, address.city, address.area, address.address].map(part => part ?? '').join('')
    : '';
}
