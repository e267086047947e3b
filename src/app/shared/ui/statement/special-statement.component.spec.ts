/*
 * Checks which legal text the component picks from the query and the `type` input, and which
 * service its back button calls. `open` renders it with stubs for the route and both navigation
 * services.
 */
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { of } from 'rxjs';
import { NavService } from '@app/core/navigation/nav.service';
import { RouterService } from '@app/core/navigation/router.service';
import { SpecialStatementComponent } from './special-statement.component';

const router = { back: vi.fn() };
const stack = { nav: { pop: vi.fn() }, pop: vi.fn() };

function open(query: object, inputs: { type?: string; mode?: string } = {}): HTMLElement {
  // The stubs are shared by the tests, so calls counted earlier could otherwise break
  // `not.toHaveBeenCalled`.
  vi.clearAllMocks();
  TestBed.configureTestingModule({
    providers: [
      { provide: ActivatedRoute, useValue: { queryParams: of(query) } },
      { provide: RouterService, useValue: router },
      { provide: NavService, useValue: stack },
    ],
  });
  const page = TestBed.createComponent(SpecialStatementComponent);
  for (const [name, value] of Object.entries(inputs)) page.componentRef.setInput(name, value);
  page.detectChanges();
  return page.nativeElement;
}

// The query wins over the input, as in the second row, and an unknown or absent key falls through
// to the privacy policy.
it.each([
  [{ type: 'protocol' }, undefined, '帐户授权协议'],
  [{ type: 'statement' }, 'protocol', '服务协议'],
  [{}, 'protocol', '帐户授权协议'],
  [{}, undefined, '隐私政策'],
  [{ type: 'other' }, undefined, '隐私政策'],
])('with the query %o and the input %s shows %s', (query, type, title) => {
  expect(open(query, { type }).querySelector('ion-title')?.textContent).toBe(title);
});

it("inside a modal, goes back on the modal's page stack, not on the page below", () => {
  open({}, { mode: 'modal' }).querySelector<HTMLElement>('ion-button')?.click();
  expect(stack.pop).toHaveBeenCalledWith(stack.nav);
  expect(router.back).not.toHaveBeenCalled();
});
