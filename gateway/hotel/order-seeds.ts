import type { OrderSheet } from '../orders/stages.ts';
import { seedStays } from './stays.ts';

const table = `
emp-lin-haiyue
260100732 Issued 3 1396 | 林知远 | 2 2 1 北京 望京云栖商务酒店 高级大床房
260100816 Issued 2 3744 | 林知远 周予安 许念 江一白 阿依古丽·买买提 | 7 3 3 成都 成都高新区天府软件园国际会议中心澜庭智选酒店（环球中心地铁站店） 商务双床房（含双早，可加床）
260100903 Issued 0 458 | 林知远 | 27 1 1 深圳 南山科技园壹方酒店 标准大床房
260100922 UnPaid 0 876 | 周予安 | 9 2 1 西安 西安钟楼锦墨酒店 舒适大床房
260100923 UnPaid 0 620 | 林知远 | 30 1 1 广州 广州琶洲会展酒店 行政大床房
emp-lin-linjiang
260200119 Issued 2 860 | 林知远 顾清扬 | 3 1 2 南京 南京钟山迎宾馆 标准单人间
emp-lin-civil
260300027 UnPaid 0 388 | 林知远 | 6 1 1 黄山 黄山北海宾馆 标准双床房
emp-zhou-haiyue
260500222 InApproval 0 2840 | 周予安 许念 | 12 2 2 成都 成都天府国际会议中心澜庭酒店 豪华双床房`;

const sheets: Record<string, OrderSheet> = {
  260500222: { id: '50222', auditorId: 'emp-lin-haiyue', status: 'WaitAuthorize' },
  260100732: { id: '50188', auditorId: 'emp-shen-haiyue', status: 'Passed' },
};

export const seedHotelOrders = () => seedStays('Hotel', table, sheets);
