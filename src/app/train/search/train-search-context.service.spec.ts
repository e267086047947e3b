import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { KeyValueStore } from '@app/core/session/key-value-store';
import { StorageService } from '@app/core/session/storage.service';
import type { TrainSearchContext } from '../search-records';
import { TrainSearchContextService } from './train-search-context.service';

const search = (trainDate: string) => ({ trainDate }) as TrainSearchContext;
const key = 'search-train-cache';
const storeAnswers = () => new Promise(resolve => setTimeout(resolve, 20));

beforeEach(async () => {
  await TestBed.inject(KeyValueStore).set(key, search('2027-01-01'));
});

const current = () => firstValueFrom(TestBed.inject(TrainSearchContextService).getSearchContext());

it('goes on with the last search after a restart, however long it takes to be read', async () => {
  expect(await current()).toBeUndefined();
  const latest$ = TestBed.inject(TrainSearchContextService).getLatest();
  expect(await firstValueFrom(latest$)).toEqual(search('2027-01-01'));
});

it('lets a new search win over the stored one that arrives late', async () => {
  TestBed.inject(TrainSearchContextService).updateSearchContext(search('2027-02-02'));
  await storeAnswers();
  expect((await current())?.trainDate).toBe('2027-02-02');
  TestBed.inject(TrainSearchContextService).updateSearchContext();
  await storeAnswers();
  expect(await TestBed.inject(KeyValueStore).get(key)).toBeUndefined();
});

it('hands nothing to the next user of the phone', async () => {
  TestBed.inject(TrainSearchContextService).updateSearchContext(search('2027-02-02'));
  await TestBed.inject(StorageService).clearUserToken();
  expect(await current()).toBeUndefined();
  expect(await TestBed.inject(KeyValueStore).get(key)).toBeUndefined();
});
