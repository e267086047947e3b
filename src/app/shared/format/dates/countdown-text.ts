const two = (number: number) => String(number).padStart(2, '0');

/** Formats a countdown: 65 seconds as "01:05", 3725 seconds as "1:02:05". */
export function countdownText(seconds: number | null | undefined): string {
  const left = Math.max(0, Math.trunc(seconds || 0));
  const hours = Math.floor(left / 3600);
  return `${hours > 0 ? `${hours}:` : ''}${two(Math.floor((left % 3600) / 60))}:${two(left % 60)}`;
}

/** Formats the countdown to the payment deadline: 3725 seconds as "01:02:05 ", with a blank at the end. */
export function payCountdownText(seconds: number | null | undefined): string {
  const left = Math.max(0, Math.trunc(seconds || 0));
  const hours = Math.floor(left / 3600);
  return `${hours > 0 ? `${two(hours)}:` : ''}${two(Math.floor((left % 3600) / 60))}:${two(left % 60)} `;
}
