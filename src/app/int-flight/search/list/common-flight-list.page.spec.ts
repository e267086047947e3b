/*
 * Checks when the flight list page searches again after the user has been away from the app. The
 * page runs with an empty template and a fake list service whose `today` signal the test moves by
 * hand, under fake timers.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { NEVER } from 'rxjs';
import { AppStatusService } from '@app/core/common/app-status.service';
import { RouterService } from '@app/core/navigation/router.service';
import { leaveAppFor } from '@testing/absence';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import { CommonFlightListPage } from './common-flight-list.page';
import { IntFlightListService } from './int-flight-list.service';

it.each([
  ['outbound flights searches', 0, 1],
  ['return flights never searches', 1, 0],
])('after its day has passed, a list of %s, and not before', (_name, tripIndex, count) => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const today = signal('2027-01-01');
  const selectedDate = signal('2027-01-01');
  // Like a real search on a new day, the fake query moves the selected date to today.
  const list = {
    tripIndex,
    today,
    selectedDate,
    query: vi.fn(() => selectedDate.set(today())),
  };
  // The page provides the list service itself, which hides a provider of the testing module, so
  // the fake has to replace it on the component.
  TestBed.overrideComponent(CommonFlightListPage, {
    set: { template: '', imports: [], providers: [{ provide: IntFlightListService, useValue: list }] },
  });
  TestBed.configureTestingModule({
    providers: [
      provideOverlays(new FakeOverlays()),
      { provide: Router, useValue: { events: NEVER, currentNavigation: () => null } },
      { provide: RouterService, useValue: { getCurrentUrl: () => '' } },
    ],
  });
  TestBed.inject(AppStatusService).startWatchAppStatus();
  TestBed.createComponent(CommonFlightListPage);
  const leaveFor = (hours: number) => {
    leaveAppFor(hours * 60);
    vi.advanceTimersByTime(500);
  };
  // Eleven hours away within the same day: no search yet, for either list.
  leaveFor(11);
  expect(list.query).not.toHaveBeenCalled();
  today.set('2027-01-02');
  leaveFor(11);
  expect(list.query).toHaveBeenCalledTimes(count);
});
