interface Look {
  colour: string;
  stamp: string;
}

const passed = { colour: 'var(--mvr-primary-text)', stamp: 'passed' };
const rejected = { colour: 'var(--mvr-danger-text)', stamp: 'rejected' };
const cancelled = { colour: 'var(--mvr-text-2)', stamp: 'cancelled' };
const waiting = { colour: 'var(--mvr-notice-text)', stamp: 'waiting' };

const looks: Record<string, Look | undefined> = {
  Passed: passed,
  Rejected: rejected,
  Cancelled: cancelled,
};

/** Colour of the status text, and the stamp in the corner of the card. */
export function statusLook(kind: 'approval' | 'authorize', status: string): Look {
  const look = looks[status] ?? waiting;
  // Both kinds share the stamp of what was given up.
  const series = look === cancelled ? 'approval' : kind;
  return { colour: look.colour, stamp: `assets/imgs/approval/${series}-${look.stamp}.png` };
}
