interface Look {
  colour: string;
  stamp: string;
}

const passed = { colour: 'var(--mvr-primary-text)', stamp: 'passed' };
const rejected = { colour: 'var(--mvr-danger-text)', stamp: 'rejected' };
const cancelled = { colour: 'var(--mvr-text-2)', stamp: 'cancelled' };
const waiting = { colour: 'var(--mvr-notice-text)', stamp: 'waiting' };

// The looks for the status of a travel approval or authorisation. Any status that is missing here, such as
// that of a cancelled authorisation, looks like "waiting for a decision".
const looks: Record<'approval' | 'authorize', Record<string, Look | undefined>> = {
  approval: { Passed: passed, Rejected: rejected, Cancelled: cancelled },
  authorize: { Passed: passed, Rejected: rejected },
};

/** The colour of the status text, and the stamp in the corner of the card. */
export function statusLook(kind: 'approval' | 'authorize', status: string): Look {
  const { colour, stamp } = looks[kind][status] ?? waiting;
  return { colour, stamp: `assets/imgs/approval/${kind}-${stamp}.png` };
}
