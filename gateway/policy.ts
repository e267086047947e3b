/*
 * Holds the travel policies of the organisations and answers the app's questions about them.
 * `policyOf` finds the policy of the signed-in employee's organisation, and the endpoints reshape
 * it for one product or derive the settings of the booking form from it. Placing an order uses
 * `policyOf` and `bookingSettingOf` too, so the app is shown the same rules that the gateway
 * enforces. The policies are kept in the server state, whereas projects and cost centres depend on
 * organisation ids written into `bookingSettingOf`.
 */
import type {
  ClusteredTravelPolicy,
  CorpBookingSetting,
  FlightPolicyConfig,
  HotelPolicyConfig,
  PolicyPerson,
} from '../src/app/policy/records.ts';
import { Refusal, requireFields } from './area.ts';
import type { Area, Call } from './area.ts';
import { domesticFlightsOnly, noHotelsAbroad } from './people.ts';
import { employeeOf } from './session.ts';
import { part } from './server-state.ts';

/**
 * Four strings in a row: the compiler won't notice if surname and given name are swapped.
 */
const person = (
  surnameCn: string,
  givenNameCn: string,
  surnameEn: string,
  givenNameEn: string,
): PolicyPerson => ({
  surnameCn,
  givenNameCn,
  surnameEn,
  givenNameEn,
});
/**
 * One object shared by the approval and authorisation processes of several organisations, so an
 * edit here affects them all. It holds names only, not employee ids.
 */
const auditProcess = {
  firstAuditEmployees: [person('林', '知远', 'LIN', 'ZHIYUAN'), person('沈', '嘉禾', 'SHEN', 'JIAHE')],
  secondAuditEmployees: [person('何', '景行', 'HE', 'JINGXING')],
};

/**
 * Most limits pair an `Enabled` flag with a value. The audit office switches off the departure
 * time limit by its flag alone and keeps the unused time windows.
 */
const flightPolicy: FlightPolicyConfig = {
  enabled: true,
  preDaysEnabled: true,
  preDays: 3,
  compareHoursEnabled: true,
  compareHours: 2,
  twoCabinEnabled: true,
  discountLimitEnabled: true,
  discountLimit: 8,
  departureTimeLimitEnabled: true,
  limitedDepartureTimeInWeekday: [{ startTime: '07:00', endTime: '22:00' }],
  limitedDepartureTimeInWeekend: [{ startTime: '09:00', endTime: '20:00' }],
  travelRequirement: '往返同城当日可达的行程，请优先选择高铁。',
};
/**
 * A spread replaces `pricePolicies` as a whole and doesn't merge it. The finance bureau thus has a
 * single limit of 450 instead of these three.
 */
const hotelPolicy: HotelPolicyConfig = {
  enabled: true,
  pricePolicies: [
    { cityLevelName: '一线城市', limitPrice: 600 },
    { cityLevelName: '省会及计划单列市', limitPrice: 450 },
    { cityLevelName: '其他城市', limitPrice: 350 },
  ],
};

/**
 * The keys must equal the `corpId` values in people.ts. `authorizePolicy` decides what
 * `validateAndPlaceOrder` does with an order over the limits: `Forbidden` refuses it, and
 * otherwise `authorizeEnabled` decides whether an authorisation is filed. So `corp-haiyue` and
 * `corp-lanqi` file one, `corp-linjiang` and `corp-audit` accept the order without one, and
 * `corp-hengzhun` refuses it.
 */
const seed = (): Map<string, ClusteredTravelPolicy> =>
  new Map<string, ClusteredTravelPolicy>([
    [
      'corp-haiyue',
      {
        travelPolicy: {
          configName: '海岳精密员工差旅标准',
          domesticFlightPolicy: { policyConfig: flightPolicy },
          domesticHotelPolicy: { policyConfig: hotelPolicy },
        },
        approvalPolicy: {
          approvalEnabled: true,
          approvalRequired: false,
          approvalPolicyType: 'UseSysApproval',
          relatedBizTypes: ['Flight', 'Hotel', 'Train', 'IntFlight', 'IntHotel'],
          approvalStatusRequireInCreateOrder: 'Passed',
          approvalProcess: auditProcess,
        },
        authorizePolicy: {
          authorizeEnabled: true,
          overrunPolicyOption: 'WarningAndAuthorize',
          authorizeProcess: auditProcess,
        },
        notifyPolicy: {
          enabled: true,
          notifyProcess: { notifierEmployees: [person('许', '念', 'XU', 'NIAN')] },
        },
      },
    ],
    [
      'corp-linjiang',
      {
        travelPolicy: {
          configName: '临江市市级机关差旅标准',
          domesticFlightPolicy: { policyConfig: { enabled: true, twoCabinEnabled: true } },
          domesticHotelPolicy: {
            policyConfig: { ...hotelPolicy, pricePolicies: [{ cityLevelName: '全部城市', limitPrice: 450 }] },
          },
        },
        approvalPolicy: {
          approvalEnabled: true,
          approvalRequired: false,
          approvalPolicyType: 'UseSysApproval',
          relatedBizTypes: ['Flight', 'Hotel', 'Train'],
          approvalStatusRequireInCreateOrder: 'None',
          approvalProcess: auditProcess,
        },
        authorizePolicy: { authorizeEnabled: false, overrunPolicyOption: 'WarningOnly' },
        notifyPolicy: { enabled: false },
      },
    ],
    [
      'corp-lanqi',
      {
        travelPolicy: {
          configName: '澜启设计差旅标准',
          domesticFlightPolicy: { policyConfig: flightPolicy },
          domesticHotelPolicy: { policyConfig: hotelPolicy },
        },
        approvalPolicy: { approvalEnabled: false, approvalRequired: false, approvalPolicyType: 'None' },
        authorizePolicy: {
          authorizeEnabled: true,
          overrunPolicyOption: 'AuthorizeCompulsively',
          authorizeProcess: auditProcess,
        },
        notifyPolicy: { enabled: false },
      },
    ],
    [
      'corp-hengzhun',
      {
        travelPolicy: {
          configName: '衡准检测差旅标准',
          domesticFlightPolicy: { policyConfig: { enabled: true, twoCabinEnabled: true } },
          domesticHotelPolicy: { policyConfig: hotelPolicy },
        },
        approvalPolicy: {
          approvalEnabled: true,
          approvalRequired: true,
          approvalPolicyType: 'FillApprovalNoOnly',
          relatedBizTypes: ['Flight', 'Hotel', 'Train', 'IntFlight', 'IntHotel'],
          approvalStatusRequireInCreateOrder: 'None',
        },
        authorizePolicy: { authorizeEnabled: false, overrunPolicyOption: 'Forbidden' },
        notifyPolicy: { enabled: false },
      },
    ],
    [
      'corp-audit',
      {
        travelPolicy: {
          configName: '临江市审计局差旅标准',
          domesticFlightPolicy: { policyConfig: { ...flightPolicy, departureTimeLimitEnabled: false } },
          domesticHotelPolicy: { policyConfig: hotelPolicy },
        },
        approvalPolicy: {
          approvalEnabled: true,
          approvalRequired: false,
          approvalPolicyType: 'UseSysApproval',
          relatedBizTypes: ['Flight', 'Hotel', 'Train'],
          approvalStatusRequireInCreateOrder: 'Passed',
          approvalProcess: auditProcess,
        },
        authorizePolicy: { authorizeEnabled: false, overrunPolicyOption: 'WarningOnly' },
        notifyPolicy: { enabled: false },
      },
    ],
  ]);
const policies = part(seed);

/** The policy of personal members, who have no rules to follow. */
const noPolicy: ClusteredTravelPolicy = {
  travelPolicy: {},
  approvalPolicy: { approvalEnabled: false, approvalRequired: false, approvalPolicyType: 'None' },
  authorizePolicy: { authorizeEnabled: false, overrunPolicyOption: 'WarningOnly' },
  notifyPolicy: { enabled: false },
};

/**
 * Falls back to `noPolicy` instead of undefined, so callers needn't handle organisations without
 * an entry.
 */
export const policyOf = (call: Call<object>): ClusteredTravelPolicy =>
  policies(call.serverState).get(employeeOf(call).corpId) ?? noPolicy;

/**
 * Narrows the travel policy to its name and one product's settings, but keeps the approval,
 * authorisation and notification blocks. The default also applies when a caller passes undefined,
 * so `policyConfig` is then an empty object.
 */
function productPolicy(call: Call, policyConfig: unknown = {}) {
  const { travelPolicy, ...blocks } = policyOf(call);
  return { travelPolicy: { configName: travelPolicy?.configName, policyConfig }, ...blocks };
}

const reasons = (...optionItems: string[]) => ({ enabled: true, optionItems, supportItemOthers: true });

/**
 * Accepts any product, because `checkCosts` passes the type of whatever is being booked. Only the
 * endpoint below restricts the values.
 */
export function bookingSettingOf(call: Call<object>, bizType: string): CorpBookingSetting {
  const employee = employeeOf(call);
  const approval = policyOf(call).approvalPolicy;
  // Approval has to be switched on and cover this product. For `corp-linjiang`, `Train` gives
  // true, but `IntFlight` gives false because it isn't in `relatedBizTypes`.
  const approvalEnabled =
    !!approval?.approvalEnabled && !!approval.relatedBizTypes?.some(type => type === bizType);
  // Makes both the project and the cost centre mandatory, for every product. The travel approval
  // isn't tied to this flag but follows the policy.
  const isStrict = employee.corpId === 'corp-hengzhun';
  // Includes the strict organisation, so a project is never required where projects are disabled.
  const hasProjects = isStrict || ['corp-haiyue', 'corp-audit'].includes(employee.corpId);
  // `approvalRequired` depends on `approvalEnabled`, so a product outside the approval list never
  // demands an approval number. `creditEnabled` looks only at the organisation's product list,
  // while `isCreditOpen` also considers the payment mode and the employee's own setting.
  return {
    approvalEnabled,
    approvalRequired: approvalEnabled && !!approval?.approvalRequired,
    approvalPolicyType: approval?.approvalPolicyType,
    projectEnabled: hasProjects,
    projectRequired: isStrict,
    creditEnabled: !!employee.corpConfig.creditBizTypes?.includes(bizType),
    customizeFieldConfig: {
      useCustomizeField: hasProjects,
      customizeFieldRequired: isStrict,
      customizeFieldName: '成本中心',
      customizeFieldData: '',
    },
    insurancePolicy: { currentInsuranceDetail: { insuranceMode: 'Optional' } },
    hotelOverrunReason: reasons('会议指定酒店', '展会期间房价上涨', '附近无符合标准的酒店'),
    flightOverrunPriceReason: reasons('低价航班时间不合适', '客户要求同行', '低价航班无法衔接后续行程'),
    flightOverrunDiscountReason: reasons('低折扣舱位已售完', '紧急公务出行'),
    flightOverrunPreDaysReason: reasons('临时接到出差任务', '会议时间临时变更'),
    flightOverrunDepartureTimeLimitReason: reasons('须当日往返', '仅此时段有航班'),
    flightTicketChangeReason: reasons('会议时间变更', '行程调整', '航班延误'),
    flightTicketReturnReason: reasons('行程取消', '改乘其他交通工具'),
  };
}

const base = '/front/v1/policy/travelPolicy/';

/**
 * Only restricted ranks are listed. `Normal` has no entry, so the lookup gives undefined, which
 * stands for no restriction.
 */
const bizTypesOfRank: Record<string, string[]> = {
  [domesticFlightsOnly]: ['Flight'],
  [noHotelsAbroad]: ['Flight', 'IntFlight', 'Hotel', 'Train'],
};

export const policyArea: Area = {
  signedIn: {
    [`${base}getClusteredPolicy`]: policyOf,
    // For personal members the chain ends in undefined, and the app receives empty settings.
    [`${base}getDomesticFlightPolicy`]: call =>
      productPolicy(call, policyOf(call).travelPolicy?.domesticFlightPolicy?.policyConfig),
    [`${base}getDomesticHotelPolicy`]: call =>
      productPolicy(call, policyOf(call).travelPolicy?.domesticHotelPolicy?.policyConfig),
    // The policies have no settings for trains, nor for flights and hotels abroad, so these three
    // endpoints send an empty `policyConfig` with the shared blocks.
    [`${base}getDomesticTrainPolicy`]: call => productPolicy(call),
    [`${base}getInternationalFlightPolicy`]: call => productPolicy(call),
    [`${base}getInternationalHotelPolicy`]: call => productPolicy(call),
    [`${base}getCorpBookingSetting`]: call => {
      requireFields(call.query, 'bizType');
      const bizType = call.query['bizType'];
      // `Car`, for example, is refused here, although `bookingSettingOf` would return settings for
      // it.
      if (!['Flight', 'Hotel', 'Train', 'IntFlight', 'IntHotel'].includes(bizType)) {
        throw new Refusal(98, `参数错误: bizType ${bizType}`);
      }
      return bookingSettingOf(call, bizType);
    },
    [`${base}getEmployeeBookingConfig`]: call => employeeOf(call).employeeBookingConfig ?? {},
    // The response has no `bizTypes` for employees whose rank allows every product.
    '/front/v1/corp/rankBizTypesManage/getRankBizTypesForEmployee': call => ({
      bizTypes: bizTypesOfRank[employeeOf(call).rank ?? ''],
    }),
  },
};
