import { PayMode } from '@app/core/constants';
import type { LoginUser } from '@app/core/session/records';

/**
 * Returns a list of products. Splits a text such as "IntFlight,Hotel", because `includes` would find "Flight"
 * in it, too.
 */
function listOf(bizTypes: readonly string[] | string | null | undefined): readonly string[] {
  return typeof bizTypes === 'string' ? bizTypes.split(',').map(type => type.trim()) : (bizTypes ?? []);
}

function checkCreditPay(bizType: string, user: LoginUser | null | undefined): boolean {
  const config = user?.corpConfig;
  return (
    config?.corpPayMode === PayMode.CorpCredit &&
    listOf(config.creditBizTypes).includes(bizType) &&
    (user?.employeeBookingConfig?.creditEnabled ?? true)
  );
}

export const CreditPayUtils = {
  /** Whether the user's organisation pays for bookings of this product on credit. */
  checkCreditPay,

  getPayMode(bizType: string, user: LoginUser | null | undefined): PayMode {
    return checkCreditPay(bizType, user) ? PayMode.CorpCredit : PayMode.Personally;
  },
};
