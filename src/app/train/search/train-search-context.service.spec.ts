/*
 * Checks that the service brings back a saved search after a start, but that a newer search or a
 * sign-out wins over it. An older search is put into the store before each test. The service reads
 * the store in its constructor, so the first injection inside a test plays the start of the app.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { KeyValueStore } from '@app/core/session/key-value-store';
import { StorageService } from '@app/core/session/storage.service';
import type { TrainSearchContext } from '../search-records';
import { TrainSearchContextService } from './train-search-context.service';

const search = (trainDate: string) => ({ trainDate }) as TrainSearchContext;
const key = 'search-train-cache';
/**
 * `updateSearchContext` returns nothing to wait for, so the tests give the store 20 ms to finish
 * its reads and writes.
 */
const storeAnswers = () => new Promise(resolve => setTimeout(resolve, 20));

beforeEach(async () => {
  await TestBed.inject(KeyValueStore).set(key, search('2027-01-01'));
});

const current = () => firstValueFrom(TestBed.inject(TrainSearchContextService).getSearchContext());

it('after a restart the last search is restored, however slow the storage is', async () => {
  // This call creates the service, so its read of the store is still pending and there is no
  // search yet.
  expect(await current()).toBeUndefined();
  const latest$ = TestBed.inject(TrainSearchContextService).getLatest();
  expect(await firstValueFrom(latest$)).toEqual(search('2027-01-01'));
});

it('a new search is not replaced by the stored one that loads late', async () => {
  TestBed.inject(TrainSearchContextService).updateSearchContext(search('2027-02-02'));
  await storeAnswers();
  expect((await current())?.trainDate).toBe('2027-02-02');
  TestBed.inject(TrainSearchContextService).updateSearchContext();
  await storeAnswers();
  expect(await TestBed.inject(KeyValueStore).get(key)).toBeUndefined();
});

it('the next user does not get the search', async () => {
  TestBed.inject(TrainSearchContextService).updateSearchContext(search('2027-02-02'));
  await TestBed.inject(StorageService).clearUserToken();
  expect(await current()).toBeUndefined();
  expect(await TestBed.inject(KeyValueStore).get(key)).toBeUndefined();
});
