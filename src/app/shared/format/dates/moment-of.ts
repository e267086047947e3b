/**
 * The instant of a text of the gateway: without a zone it has Chinese time, wherever the phone is.
 * NaN when it can't be read.
 */
export function momentOf(text = ''): number {
  if (/(Z|[+-]\d\d:?\d\d)$/.test(text)) return Date.parse(text.replace(' ', 'T'));
  const [year, month, day, hour = 0, minute = 0, second = 0] = (text.match(/\d+/g) ?? []).map(Number);
  return Date.UTC(year, month - 1, day, hour - 8, minute, second);
}
