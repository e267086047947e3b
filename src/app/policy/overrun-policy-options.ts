import type { OverrunControlType } from '@app/core/constants/api-enums';

/** Texts for what happens if a booking violates the travel policy. */
export const overrunPolicyOptions: Readonly<Record<OverrunControlType, string>> = {
  AuthorizeCompulsively: '超标需授权后预订',
  Forbidden: '超标禁止预订',
  WarningAndAuthorize: '超标提醒，并需授权',
  WarningOnly: '超标仅提醒',
};
