import { ValueOf } from './value-of';

export const AppConstants = {
  cheapAirline: '9C',
  defaultBunkCode: 'B',
  defaultPassengerType: 'Adult',
  /** Milliseconds to wait after the last key before a typed text is used. */
  defaultDebounceTime: 250,
  defaultStartPageNumber: 1,
  defaultPageSize: 20,
  /** Stands for a count that hasn't loaded yet. */
  invalidNegativeOne: -1,
  maxMobileLength: 11,
  maxTextLength: 37,
  refreshPullingText: '下拉刷新',
  refreshingText: '努力加载中...',
  loadingMoreText: '加载更多...',
  loadingEndText: '没有更多了...',
  /** Two hours in milliseconds, for `isDepartureTimeClose`. */
  flightDeparture: 7_200_000,
  defaultFirstPageNumber: 1,
  defaultReturnDays: 1,
} as const;

export const RefresherConfig = {
  pullingIcon: 'chevron-down-circle-outline',
  pullingText: AppConstants.refreshPullingText,
  refreshingSpinner: 'circles',
  refreshingText: AppConstants.refreshingText,
  loadingSpinner: 'bubbles',
  loadingText: AppConstants.loadingMoreText,
} as const;

export const DefaultPagination: Readonly<{
  pageSize: number;
  pageNumber: number;
  totalElements: number;
  totalPage: number;
}> = { pageSize: 20, pageNumber: 1, totalElements: 0, totalPage: 0 };

/** Paging parameters with which a request returns the whole list as one page. */
export const allItemsPage: Readonly<{ pageNumber: number; pageSize: number }> = {
  pageNumber: 1,
  pageSize: 100_000,
};

export const loadingStatusKey = 'loading';
export const emptyStatusKey = 'empty';

export const TimeSlots: readonly Readonly<{ from: string; to: string }>[] = [
  { from: '00:00', to: '06:00' },
  { from: '06:00', to: '12:00' },
  { from: '12:00', to: '18:00' },
  { from: '18:00', to: '24:00' },
];

/** Filter options that mean no restriction. */
export const TrainFilterAllItems = {
  trainClass: { key: 'all', value: '不限车型' },
  seatType: { key: 'all', value: '不限座次' },
  station: { key: 'all', value: '不限车站' },
  time: { key: 'all', value: '不限时间' },
} as const;

export const FilterName = {
  flightDate: '起飞时间',
  airline: '航空公司',
  planeType: '机型',
  bunkType: '舱位',
  airlineAlliance: '航司联盟',
  departureAirport: '起飞机场',
  arrivalAirport: '到达机场',
  onlyDirect: '仅看直飞',
  fromTime: '出发时间',
  trainClass: '车型选择',
  seatType: '坐席类型',
  fromStation: '出发车站',
  toStation: '到达车站',
} as const;
export type FilterName = ValueOf<typeof FilterName>;

export const SortType = {
  unsorted: 0,
  timeAscending: 1,
  timeDescending: 2,
  priceAscending: 3,
  priceDescending: 4,
  durationAscending: 5,
  durationDescending: 6,
} as const;
export type SortType = ValueOf<typeof SortType>;

export const CabinFilterOptions: readonly Readonly<{ key: string; value: string }>[] = [
  { value: '不限舱位', key: 'Y,W,C,F' },
  { value: '经济舱', key: 'Y' },
  { value: '头等舱/公务舱', key: 'C,F' },
];

/** The highest price that the hotel filter offers. It means "no upper limit". */
export const maxHotelPrice = 1000;
