export interface StatusInfoEntry {
  imgUrl: string;
  promptMessage: string;
  textInfo: string;
}

const entry = (picture: string, textInfo: string): StatusInfoEntry => ({
  imgUrl: `assets/imgs/${picture}.png`,
  promptMessage: '',
  textInfo,
});

let kept: HTMLImageElement | undefined;

/**
 * Loads the picture for the message "请检查网络" in advance. It couldn't be loaded when the message appears, since
 * the phone is offline then.
 */
export function keepNetworkPicture(): void {
  kept ??= new Image();
  kept.src = StatusInfo['network'].imgUrl;
}

/** The picture and text of each status. The input `identity` of `app-error-status` names the status. */
export const StatusInfo: Readonly<Record<string, StatusInfoEntry>> = {
  system_error: entry('default/system-error', '系统维护中'),
  /** For pages that don't know the cause of the error, such as pages with several requests. */
  loadFailed: entry('default/system-error', '加载失败，请重试'),
  net_error: entry('default/network', '请检查网络'),
  loading: entry('default/loading', '正在加载...'),
  empty: entry('default/search-empty', '暂无数据!'),
  searchNotFound: entry('default/search-empty', '无搜索内容'),
  searchNoData: entry('default/search-empty', '无搜索内容'),
  network: entry('default/network', '请检查网络'),
  approval: entry('default/search-empty', '无审批信息'),
  authrize: entry('default/search-empty', '无授权信息'),
  city: entry('default/search-empty', '无机场信息'),
  station: entry('default/search-empty', '无车站信息'),
  emptyProject: entry('default/search-empty', '无项目信息'),
  stationList: entry('default/search-empty', '无车站信息'),
  bunkList: entry('default/search-empty', '无舱位信息'),
  train: entry('default/train-empty', '无车次信息'),
  hotel: entry('default/hotel-empty', '暂无符合要求的酒店'),
  not_found: entry('default/hotel-empty', '暂无符合要求的酒店'),
  room: entry('default/room-empty', '无房型信息'),
  flight_empty: entry('default/flight-empty', '无机票信息'),
  emptyList: entry('default/search-empty', '无出差申请'),
  approvals: entry('default/search-empty', '未找到符合条件的审批单'),
  emptyPassengers: entry('default/search-empty', '未找到员工'),
  route_empty: entry('default/search-empty', '无行程安排'),
  address_empty: entry('search-not-found', '请添加地址'),
  trainEmpty: entry('default/train-empty', '暂无火车票'),
  list_empty: entry('default/list-empty', '无订单信息'),
  budgetList: entry('default/c', '未找到该公务单位，请确认全称是否正确或当前付款单位是否已备案。'),
  orderList: entry('default/search-empty', '无产品订单'),
};
