import { maxHotelPrice } from '@app/core/constants/lists';
import type { ValueOf } from '@app/core/constants/value-of';

export const HotelSortType = {
  Default: 'Default',
  HotelLevel: 'HotelLevel',
  PriceAsc: 'PriceAsc',
  PriceDesc: 'PriceDesc',
} as const;
export type HotelSortType = ValueOf<typeof HotelSortType>;

/** The labels of the sort menu, in its order. */
export const HotelSortLabels: Readonly<Record<HotelSortType, string>> = {
  Default: '智能排序',
  PriceAsc: '低价优先',
  PriceDesc: '高价优先',
  HotelLevel: '高星/钻级优先',
};

export const HotelSearchProtocolType = {
  All: 'All',
  NonProtocolPriceOnly: 'NonProtocolPriceOnly',
  ProtocolPriceOnly: 'ProtocolPriceOnly',
} as const;
export type HotelSearchProtocolType = ValueOf<typeof HotelSearchProtocolType>;

/** The type of a search suggestion or a place filter. */
export const HotelTipWordType = {
  Airport: 'Airport',
  Brand: 'Brand',
  BusinessZone: 'BusinessZone',
  CurrentLocation: 'CurrentLocation',
  District: 'District',
  ExaminationPoint: 'ExaminationPoint',
  Hotel: 'Hotel',
  MetroStation: 'MetroStation',
  Poi: 'Poi',
  RailwayStation: 'RailwayStation',
} as const;
export type HotelTipWordType = ValueOf<typeof HotelTipWordType>;

/** A hotel's level, by its number of stars. */
export const HotelLevel = {
  None: 'None',
  TwoOrBelow: 'TwoOrBelow',
  Three: 'Three',
  Four: 'Four',
  Five: 'Five',
} as const;
export type HotelLevel = ValueOf<typeof HotelLevel>;

export const HotelLevelLabels: Readonly<Partial<Record<HotelLevel, { value: string; tip: string }>>> = {
  TwoOrBelow: { value: '两星/钻及以下', tip: '经济' },
  Three: { value: '三星/钻', tip: '舒适' },
  Four: { value: '四星/钻', tip: '高档' },
  Five: { value: '五星/钻', tip: '豪华' },
};

/** Not used by the app. */
export const HotelDefaultPriceRange = { lower: 0, upper: maxHotelPrice } as const;
export const HotelArrivalTimes = ['14:00', '16:00', '18:00', '20:00', '22:00', '00:00'] as const;
/** How long the prices of an international hotel stay valid. */
export const IntHotelPriceValidSeconds = 900;

export const HotelPlaceholderImage = 'assets/icon/hotel/hotel-placeholder.png';
export const HotelSlideImage = 'assets/icon/hotel/hotel-slide.png';
export const HotelRoomImage = 'assets/icon/hotel/hotel-room.png';
/** The number of pictures at the top of the room list. */
export const HotelMaxPictureCount = 5;

// Draft (travel.example): replace it with an agreement that your lawyers have approved.
export const HotelPersonalInfoAgreement = `
<div class="ion-text-left">尊敬的用户，感谢您使用澄岚商旅的住宿预订业务，该服务由最终的服务提供商向您提供。您理解并同意：为了核实您的身份、确认订单，并为您提供预订及住宿服务，澄岚商旅需要将订单中的姓名和手机号提供给酒店。</div>
<div class="ion-text-left">在提供上述信息前，澄岚商旅将严格遵守《中华人民共和国个人信息保护法》及隐私政策，并要求服务提供商履行个人信息保护义务，仅为提供服务而处理上述信息，不得自行转让、共享、转交或为其他任何目的处理。如您对个人信息的处理有任何疑问，可随时联系您的客户经理。您可以随时删除、更改或撤回您的个人信息。</div>`;
