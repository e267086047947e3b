import type { Page } from '@playwright/test';
import { store } from './app.ts';

const station = (code: string, name: string) => ({ code, name, stationCode: code });

/** Leaves a search for the list of trains: three tickets of an order are to be changed. */
export const storeTrip = (page: Page): Promise<void> =>
  store(page, 'operation-train-cache', {
    isChangeOrder: true,
    isOnBusiness: true,
    trainDate: new Date(Date.now() + 5 * 86_400_000).toISOString().slice(0, 10),
    fromStation: station('VNP', '北京南'),
    toStation: station('AOH', '上海虹桥'),
    canChangeDate: true,
    order: { id: '260100733', passengers: [1, 2, 3].map(id => ({ id, isSelected: true })) },
  });
