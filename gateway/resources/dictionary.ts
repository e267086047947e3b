/*
 * Builds the code lists of the app as `dictBunch`, a map from the name of a type to its codes with
 * Chinese texts. Most lists come from one text table that is parsed when the module loads, with
 * the order statuses inserted from the order seed modules. The two country lists are computed from
 * ISO codes, with names from `Intl`.
 */
import type { DictItem } from '../../src/app/shared/resources/records.ts';
import { flightStatusNames } from '../flight/order-seeds.ts';
import { hotelStatusNames } from '../hotel/order-seeds.ts';
import { trainStatusNames } from '../train/order-seeds.ts';

/** The dictionary. Each line has the name of a type, then its codes with their texts. */
const table = `
ApprovalStatus WaitApproval=待审批 Passed=审批通过 Rejected=审批拒绝 Cancelled=已取消 WaitAuthorize=待授权
ApprovalStatusRequireInCreateOrder None=下单时不限制审批单状态 WaitApproval=审批单提交后即可下单 Passed=审批单通过后才能下单
AuthorizeStatus None=无需授权 WaitAuthorize=待授权 Passed=授权通过 Rejected=授权拒绝 Cancelled=已取消
OrderAuthorizeStatus None=无需授权 WaitAuthorize=待授权 Passed=授权通过 Rejected=授权拒绝 Cancelled=已取消
FlightOrderAuthorizeStatus None=无需授权 WaitAuthorize=待授权 Passed=授权通过 Rejected=授权拒绝 Cancelled=已取消
FlightOrderApprovalStatus None=未填写 WaitApproval=待审批 Passed=审批通过 Rejected=审批拒绝 Cancelled=已取消
Bank ICBC=中国工商银行 ABC=中国农业银行 BOC=中国银行 CCB=中国建设银行 BCOM=交通银行 PSBC=中国邮政储蓄银行 CMB=招商银行 CITIC=中信银行 CEB=中国光大银行 CMBC=中国民生银行 CIB=兴业银行 SPDB=上海浦东发展银行 GDB=广发银行 PAB=平安银行 HXB=华夏银行 BOB=北京银行
BizType Flight=国内机票 IntFlight=国际机票 Hotel=国内酒店 IntHotel=国际酒店 Train=火车票 Car=用车 Pickup=接送机 Insurance=保险 CommonOrder=通用 PrizeOrder=积分商城
CommonOrderStatus Submitted=已提交 Processing=处理中 Finished=已完成 CancelApply=取消申请中 ReturnApply=退款申请中 Cancelled=已取消 Returned=已退款
CorpPayMode CorpCredit=公司月结 CorpAccount=公司账户 Personally=个人支付
PayMode CorpCredit=公司月结 CorpAccount=公司账户 Personally=个人支付
PaymentMode CorpCredit=公司月结 CorpAccount=公司账户 Personally=个人支付
CustomerRank Normal=普通会员 Silver=银卡会员 Gold=金卡会员 Platinum=白金会员 VIP=贵宾会员
DocType IdCard=身份证 Passport=护照 HomeReturnCard=回乡证 TaiwanCard=台胞证 HKMAPassCard=港澳通行证 TaiwanPassCard=台湾通行证 HKMATWResidenceCard=港澳台居民居住证 ForeignCard=外国人永久居留身份证 MiliCard=军人证 ResidenceBooklet=户口簿 BirthCertificate=出生证明 Other=其他
TrainDocType IdCard=中国居民身份证 Passport=护照 HKMAPassCard=港澳居民来往内地通行证 TaiwanCard=台湾居民来往大陆通行证 HKMATWResidenceCard=港澳台居民居住证 ForeignCard=外国人永久居留身份证 HomeReturnCard=回乡证
ExpressCompany SF=顺丰速运 EMS=邮政EMS YTO=圆通速递 ZTO=中通快递 STO=申通快递 YD=韵达快递 JD=京东快递
CustomerDistStatus WaitDist=待配送 Distributing=配送中 Distributed=已配送 Received=已签收 Cancelled=已取消
LogisticsTrackState Collected=已揽收 InTransport=运输中 InDelivery=派送中 Received=已签收 Rejection=已拒收 Exception=异常件 UnCollected=待揽收 Unknown=状态未知
FlightBunkTag Airline=航司官网 Qunar=旅行优选 MovariNormal=平台自营 MovariPreferentialPrice=特惠价
FlightBunkMinorTag None=无 Protocal=协议价
FlightFeeType TicketFee=票价 AirportFee=机建费 FuelFee=燃油费 ServiceFee=服务费 InsuranceFee=保险费 ChangeFee=改签费 ReturnFee=退票费
FlightNetCheckInStatus NotApply=未值机 Applied=值机办理中 Success=值机成功 Failed=值机失败
FlightOrderStatus ${flightStatusNames}
FlightPassengerType Adult=成人 Child=儿童 Infant=婴儿
Gender Male=男 Female=女
HotelOrderStatus ${hotelStatusNames}
InsuranceStatus WaitPurchase=待投保 Purchasing=投保中 Purchased=已投保 Failed=投保失败 Returned=已退保 Cancelled=已取消
InsuranceType FlightAccident=航空意外险 FlightAccidentPlus=高额航空意外险 FlightDelay=航班延误险 TrainAccident=铁路意外险 Travel=境外旅行险
IntFlightBunkType Y=经济舱 W=超级经济舱 C=公务舱 F=头等舱
IntHotelBedType King=特大床 Queen=大床 Double=双人床 Twin=双床 Single=单人床 Triple=三床 Bunk=上下铺 Other=床型以酒店安排为准
IntHotelMealType None=不含早 Breakfast=含早餐 HalfBoard=含早晚餐 FullBoard=含三餐 AllInclusive=全包
IntHotelPolicyType CheckInOut=入离时间 General=综合 Child=儿童及加床 Pet=宠物 Payment=付款方式 Deposit=押金 Parking=停车 Other=其他
InvitationStatus Pending=待接受 Accepted=已接受 Refused=已拒绝
InvoiceType Corporation=企业单位 NonEnterpriseEntity=非企业性单位 Personal=个人
OrderPaymentStatus UnPaid=未支付 Paid=已支付 PreBilled=待出账 Billed=已出账 SelfPay=到店自付 WaitRefund=待退款 PartialRefund=部分退款 Refunded=已退款 Multiple=多状态
OverrunPolicyOption Forbidden=超标禁止下单 AuthorizeCompulsively=超标需授权 WarningAndAuthorize=超标需授权 WarningOnly=超标无需授权
PaymentChannel Wechatpay=微信支付 Bill99=快捷支付 Bill99_CNP=信用卡支付 CorpCredit=公司月结 PreDeposit=预存款 OfflinePay=线下支付 SmsPay=短信支付
PointsMethod None=不积分 Amount=按金额积分 Person=按人次积分
TrainOrderStatus ${trainStatusNames}
TrainSeatType businessSeat=商务座 specialSeat=特等座 firstSeat=一等座 secondSeat=二等座 highSoftSleeper=高级软卧 softSleeper=软卧 moveSleeper=动卧 hardSleeper=硬卧 softSeat=软座 hardSeat=硬座 noSeat=无座`;

/** ISO codes of all countries. The most frequent nationalities come first. */
const countryCodes = `
CN HK MO TW US JP KR SG MY TH GB DE FR IT ES CA AU NZ RU IN
AD AE AF AG AL AM AO AR AT AZ BA BB BD BE BF BG BH BI BJ BN BO BR BS BT BW BY BZ CD CF CG CH CI CL CM CO CR CU
CV CY CZ DJ DK DM DO DZ EC EE EG ER ET FI FJ FM GA GD GE GH GM GN GQ GR GT GW GY HN HR HT HU ID IE IL IQ IR IS
JM JO KE KG KH KI KM KN KP KW KZ LA LB LC LI LK LR LS LT LU LV LY MA MC MD ME MG MH MK ML MM MN MR MT MU MV MW
MX MZ NA NE NG NI NL NO NP NR OM PA PE PG PH PK PL PS PT PW PY QA RO RS RW SA SB SC SD SE SI SK SL SM SN SO SR
SS ST SV SY SZ TD TG TJ TL TM TN TO TR TT TV TZ UA UG UY UZ VA VC VE VN VU WS YE ZA ZM ZW`
  .trim()
  .split(/\s+/);

/**
 * Takes the names from the locale data of the JavaScript runtime, so the exact texts can differ
 * between runtime versions.
 */
const regionNames = new Intl.DisplayNames('zh-Hans', { type: 'region' });
/**
 * Names that win over those of `Intl`, because the lookup below tries this record first.
 */
const shorter: Record<string, string> = { HK: '中国香港', MO: '中国澳门', TW: '中国台湾' };
/**
 * HK becomes 中国香港 from `shorter`, while JP is not in it and gets 日本 from `Intl`. The last
 * fallback, the code itself, covers an undefined result, which the type of `of` allows. The order
 * of `countryCodes` is kept, so the frequent nationalities stay on top.
 */
const countries: DictItem[] = countryCodes.map(code => ({
  code,
  nameCn: shorter[code] ?? regionNames.of(code) ?? code,
}));

/**
 * The spread comes first, so the two computed lists would replace table lines named Country or
 * TrainCountry. If the table had the same type twice, the later line would win, without merging
 * the two.
 */
export const dictBunch: Readonly<Record<string, readonly DictItem[]>> = {
  ...Object.fromEntries(
    table
      .trim()
      .split('\n')
      .map(line => {
        // The first word of a line is the type and the others are items, so no text may contain a
        // space: the part after it would become an item of its own. The inserted
        // `flightStatusNames`, `hotelStatusNames` and `trainStatusNames` need the same form, on
        // one line with single spaces, because a line break in them would start a new type.
        const [type, ...items] = line.split(' ');
        return [
          type,
          items.map(item => {
            // `CorpCredit=公司月结` gives the code CorpCredit and the text 公司月结. Only the first two
            // parts count, so a text with another `=` would be cut off there, and an item without
            // `=` would have an undefined text.
            const [code, name] = item.split('=');
            return { code, nameCn: name };
          }),
        ];
      }),
  ),
  Country: countries,
  TrainCountry: countries.filter(country => !['HK', 'MO', 'TW'].includes(country.code)),
};
