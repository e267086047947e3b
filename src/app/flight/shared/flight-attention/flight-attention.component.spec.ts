/*
 * Checks when urgent notices open and when the page keeps a line for notices. Both tests replace
 * the HTTP service and the overlays with fakes, then drive the component through its inputs as a
 * page would. The first turns `canPopUp` on and off around the creation of a window; the second
 * loads notices before or after the results appear.
 */
import { TestBed } from '@angular/core/testing';
import { Subject, of } from 'rxjs';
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
  // The list must not be empty, as the component ignores empty ones; the fake never reads the
  // trip's fields.
  fixture.componentRef.setInput('params', [{ flightDate: '', departureCode: '', arrivalCode: '' }]);
  const show = (isInView: boolean) => {
    fixture.componentRef.setInput('canPopUp', isInView);
    // Lets the component's effects see this value before the next call replaces it; otherwise
    // `show(true)` followed by `show(false)` would count as false alone.
    fixture.detectChanges();
  };
  show(true);
  // The user leaves the page while the window with the notices is being created, so the window must not open.
  show(false);
  await fixture.whenStable();
  // One window was created but none is on top: the opening had begun and was then given up.
  expect(overlays.created).toHaveLength(1);
  expect(overlays.top()).toBeUndefined();

  // The missed notices went back to waiting, so they open now without a new request.
  show(true);
  await vi.waitFor(() => expect(overlays.top()).toBeDefined());
});

it.each([
  ['before the results', 'some notices', true],
  ['before the results', 'no notices', false],
  ['after the results', 'some notices', true],
  ['after the results', 'no notices', true],
])('notices that load %s do not move them (%s)', async (order, content, takesLine) => {
  // Answers when the test says so, which places the notices before or after the results.
  const answer = new Subject<object[]>();
  TestBed.configureTestingModule({
    providers: [
      provideOverlays(new FakeOverlays()),
      { provide: FlightAttentionHttpService, useValue: { queryForAirports: () => answer } },
    ],
  });
  const fixture = TestBed.createComponent(FlightAttentionComponent);
  // The component remembers the latest request outside its instances. A date that differs in each
  // case keeps one case from showing the notices of another.
  const trip = { flightDate: `${order} ${content}`, departureCode: '', arrivalCode: '' };
  fixture.componentRef.setInput('areResultsShown', false);
  fixture.componentRef.setInput('params', [trip]);
  // The component must have subscribed by now: a `Subject` doesn't repeat values for those who
  // come later.
  await fixture.whenStable();
  const load = async () => {
    answer.next(content === 'no notices' ? [] : [{ title: '安检时间延长', content: '', updateTime: '' }]);
    await fixture.whenStable();
  };
  if (order === 'before the results') await load();
  fixture.componentRef.setInput('areResultsShown', true);
  await fixture.whenStable();
  const hasLine = () => !!fixture.nativeElement.firstElementChild;
  // With results shown and the request still open, a blank line is already there. An empty answer
  // that came earlier leaves no line.
  expect(hasLine()).toBe(takesLine);
  if (order === 'after the results') await load();
  // An empty answer after the results must keep the blank line, or the results would move up.
  expect(hasLine()).toBe(takesLine);
});
