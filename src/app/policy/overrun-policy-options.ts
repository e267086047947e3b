import type { OverrunControlType } from '@app/core/constants/api-enums';

/** Texts for what happens if a booking violates the travel policy. */
export const overrunPolicyOptions: Readonly<Record<OverrunControlType, string>> = {
  AuthorizeCompulsively: '超标需授权',
  Forbidden: '超标禁止下单',
  WarningAndAuthorize: '超标需授权',
  WarningOnly: '超标无需授权',
};
