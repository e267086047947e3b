/*
 * Checks the status that the airline sheet shows when the user retries after an empty answer.
 */
import { TestBed } from '@angular/core/testing';
import { NEVER, of } from 'rxjs';
import { CommonAirlineHttpService } from '@app/shared/resources/common-airline-http.service';
import { AirlinePickerComponent } from './airline-picker.component';

it('shows after an empty response, too, that the airlines load again', async () => {
  // The first request answers at once without airlines. The later one never answers, which keeps
  // the sheet in its loading state for the check.
  const getInternationalAirlines = vi.fn().mockReturnValueOnce(of([])).mockReturnValue(NEVER);
  TestBed.configureTestingModule({
    providers: [{ provide: CommonAirlineHttpService, useValue: { getInternationalAirlines } }],
  });
  const fixture = TestBed.createComponent(AirlinePickerComponent);
  await fixture.whenStable();
  const status: HTMLElement = fixture.nativeElement.querySelector('app-error-status');
  status.querySelector<HTMLElement>('ion-button')!.click();
  await fixture.whenStable();
  // The element found before the click is still the current one, because the list has no rows
  // before or after it.
  expect(status.textContent).toContain('正在加载');
});
