/*
 * Tells the app whether the chosen train seat fits the organisation's travel policy. The verdict
 * depends only on the seat class and the policy, so all travellers in a request get the same one.
 */
import type { TrainCheckRequest, TrainTravellerPolicyCheck } from '../../src/app/policy/records.ts';
import { requireFields } from '../area.ts';
import type { Area, Call } from '../area.ts';
import { policyOf } from '../policy.ts';
import { employeeOf } from '../session.ts';

/**
 * Forbidden under a policy unless it only warns.
 */
const dearest = ['businessSeat', 'specialSeat', 'highSoftSleeper'];
/**
 * Forbidden only if the policy option says so. Otherwise a reason is enough, or nothing at all if
 * the policy only warns.
 */
const dear = ['firstSeat', 'softSleeper'];

/**
 * Whether a seat class breaks the organisation's travel policy, and whether it then is forbidden or needs a
 * reason.
 */
export function checkPolicy(call: Call<object>, seatType: string) {
  const { travelPolicy, authorizePolicy } = policyOf(call);
  // Without a named policy no seat is over the limit, and every other result follows from that.
  const isOver = !!travelPolicy?.configName && [...dearest, ...dear].includes(seatType);
  const option = authorizePolicy?.overrunPolicyOption;
  const isWarning = option === 'WarningOnly';
  return {
    isOver,
    isForbidden: isOver && !isWarning && (dearest.includes(seatType) || option === 'Forbidden'),
    needsReason: isOver && !isWarning,
    option,
    message: isOver ? '席别高于差旅标准（二等座、硬卧）' : '',
  };
}

function checkTravellers(call: Call<TrainCheckRequest>): TrainTravellerPolicyCheck {
  requireFields(call.body, 'passengers', 'route', 'travelType');
  requireFields(call.body.route, 'fromStation', 'toStation', 'seatType', 'trainNo');
  const { isOver, isForbidden, needsReason, option, message } = checkPolicy(call, call.body.route.seatType);
  // First class and soft sleepers are offered as a way out only where a reason would be accepted
  // for them.
  const others = option === 'Forbidden' ? '' : '，或说明原因后预订一等座、软卧';
  return {
    canBooking: !isForbidden,
    cannotBookingReason: isForbidden
      ? `所选席别超出${employeeOf(call).corpShortName}差旅标准，禁止预订；请选择二等座、硬卧${others}`
      : '',
    overrunReasonTextRequired: needsReason,
    checkResults: call.body.passengers.map(({ travellerName, employeeId }) => ({
      passenger: { travellerName, employeeId },
      overrun: isOver,
      overrunMessage: message,
    })),
  };
}

export const trainPolicyArea: Area = {
  signedIn: { '/front/v1/policy/travelPolicy/batchCheckTrainTravellerPolicy': checkTravellers },
};
