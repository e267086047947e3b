import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import { FlightAttentionHttpService } from './flight-attention-http.service';
import { FlightAttentionComponent } from './flight-attention.component';

it('opens urgent notices only over their own page', async () => {
  const overlays = new FakeOverlays();
  const urgent = { title: '安检时间延长', content: '', updateTime: '', popUp: true };
  TestBed.configureTestingModule({
    providers: [
      provideOverlays(overlays),
      { provide: FlightAttentionHttpService, useValue: { queryForAirports: () => of([urgent]) } },
    ],
  });
  const fixture = TestBed.createComponent(FlightAttentionComponent);
  fixture.componentRef.setInput('params', [{ flightDate: '', departureCode: '', arrivalCode: '' }]);
  const show = (isInView: boolean) => {
    fixture.componentRef.setInput('canPopUp', isInView);
    fixture.detectChanges();
  };
  show(true);
  // The user leaves the page while the window with the notices is being created, so the window must not open.
  show(false);
  await fixture.whenStable();
  expect(overlays.created).toHaveLength(1);
  expect(overlays.top()).toBeUndefined();

  show(true);
  await vi.waitFor(() => expect(overlays.top()).toBeDefined());
});
