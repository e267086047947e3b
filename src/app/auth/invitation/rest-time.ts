import type { Invitation } from './records';

/** The time left to answer an invitation, in whole days and hours. */
export function restTimeOf(invitation: Pick<Invitation, 'codeExpireTimestamp' | 'currentTimestamp'>): {
  day: number;
  hour: number;
} {
  const milliseconds = Number(invitation.codeExpireTimestamp) - Number(invitation.currentTimestamp);
  const hours = Math.max(0, Math.floor(milliseconds / 3_600_000));
  return { day: Math.floor(hours / 24), hour: hours % 24 };
}
