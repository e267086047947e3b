const two = (number: number) => String(number).padStart(2, '0');

/** 65 seconds give 01:05, 3725 give 1:02:05. */
export function countdownText(seconds: number | null | undefined): string {
  const left = Math.max(0, Math.trunc(seconds || 0));
  const hours = Math.floor(left / 3600);
  return `${hours > 0 ? `${hours}:` : ''}${two(Math.floor((left % 3600) / 60))}:${two(left % 60)}`;
}

/** Like `countdownText`, with two digits for the hours, and a final blank before the next text. */
export function payCountdownText(seconds: number | null | undefined): string {
  const left = Math.max(0, Math.trunc(seconds || 0));
  const hours = Math.floor(left / 3600);
  return `${hours > 0 ? `${two(hours)}:` : ''}${two(Math.floor((left % 3600) / 60))}:${two(left % 60)} `;
}
