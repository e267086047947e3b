/*
 * Checks that the user can recover from a failed download of the notices. The page runs with a
 * fake resource service whose first answer is empty and whose later answers hold one notice.
 */
import { TestBed } from '@angular/core/testing';
import { EMPTY, type Observable, Subject, of } from 'rxjs';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { RouterService } from '@app/core/navigation/router.service';
import { TrainReservationNoticePage } from './train-reservation-notice.page';
import { TrainReservationNoticeResourceService } from './train-reservation-notice-resource.service';

it('notices that failed to load can be requested again', async () => {
  const loadFailed$ = new Subject<unknown>();
  const notices = [{ title: '退票规则', descriptions: ['开车前均可退票'] }];
  // `EMPTY` completes without a value, so the first request brings no notices. The call after the
  // retry falls back to `of(notices)`.
  const getReservationNotices = vi.fn((): Observable<object[]> => of(notices)).mockReturnValueOnce(EMPTY);
  TestBed.configureTestingModule({
    providers: [
      { provide: TrainReservationNoticeResourceService, useValue: { loadFailed$, getReservationNotices } },
      { provide: CommonInfoService, useValue: { getServiceNumber: () => of('400') } },
      { provide: RouterService, useValue: {} },
    ],
  });
  const fixture = TestBed.createComponent(TrainReservationNoticePage);
  const page = fixture.nativeElement as HTMLElement;
  // A `Subject` doesn't repeat earlier values for late subscribers, so the failure is sent only
  // after the page has asked for the notices.
  await vi.waitFor(() => expect(getReservationNotices).toHaveBeenCalled());
  loadFailed$.next(new Error());
  // The retry button has to be rendered before the test can click it.
  await fixture.whenStable();
  page.querySelector<HTMLElement>('.retry')!.click();
  await vi.waitFor(() => expect(page.textContent).toContain('开车前均可退票'));
});
