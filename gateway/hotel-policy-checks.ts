import type { HotelCheckRequest, HotelTravellerPolicyCheck } from '../src/app/policy/records.ts';
import { requireFields } from './area.ts';
import type { Area, Call } from './area.ts';
import { policyOf } from './policy.ts';
import { cityNamed } from './resources/cities.ts';

const codesOf = (...names: string[]): string[] => names.map(name => cityNamed.get(name)!.code);
/** Cities of the two highest price levels for hotels. All other cities have the lowest level. */
const levels = [
  codesOf('北京', '上海', '广州', '深圳'),
  codesOf('杭州', '成都', '南京', '武汉', '西安', '重庆', '天津', '长沙', '郑州', '青岛', '厦门', '宁波'),
];

/** The organisation's price limit for a hotel room in this city, or undefined if there is none. */
function hotelStandardOf(call: Call<object>, cityCode: string) {
  const policy = policyOf(call).travelPolicy?.domesticHotelPolicy?.policyConfig;
  const prices = policy?.enabled ? (policy.pricePolicies ?? []) : [];
  const found = levels.findIndex(codes => codes.includes(cityCode));
  const standard = prices[found < 0 ? prices.length - 1 : Math.min(found, prices.length - 1)];
  return standard?.limitPrice ? standard : undefined;
}

export function hotelPolicyCheckOf(
  call: Call<object>,
  { cityCode, days, totalRoomFee }: Pick<HotelCheckRequest, 'cityCode' | 'days' | 'totalRoomFee'>,
): HotelTravellerPolicyCheck & { cityLevelName?: string } {
  const { limitPrice: dayPriceLimit, cityLevelName } = hotelStandardOf(call, cityCode) ?? {};
  if (!dayPriceLimit) return { overrun: false };
  const dayPriceOverrun = Math.max(0, Math.round((totalRoomFee / days - dayPriceLimit) * 100) / 100);
  return {
    overrun: dayPriceOverrun > 0,
    dayPriceLimit,
    dayPriceOverrun,
    cityLevelName,
    overrunPolicyOption: policyOf(call).authorizePolicy?.overrunPolicyOption,
  };
}

function checkHotelGuest(call: Call<HotelCheckRequest>): HotelTravellerPolicyCheck {
  requireFields(call.body, 'guest', 'travelType', 'days', 'totalRoomFee');
  return hotelPolicyCheckOf(call, call.body);
}

const base = '/front/v1/policy/travelPolicy/';

/** Checks hotel guests against the travel policy, before the booking. */
export const hotelPolicyCheckArea: Area = {
  signedIn: {
    [`${base}checkDomesticHotelTraveller`]: checkHotelGuest,
  },
};
