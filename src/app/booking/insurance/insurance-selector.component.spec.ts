/*
 * Renders the insurance selector with a name lookup that never answers, and checks that price,
 * count and tap work regardless.
 */
import { TestBed } from '@angular/core/testing';
import { NEVER } from 'rxjs';
import { InsuranceHttpService } from '@app/shared/resources/insurance-http.service';
import { InsuranceSelectorComponent } from './insurance-selector.component';

it('shows the price of an insurance and opens its page, even if its name never loads', async () => {
  TestBed.configureTestingModule({
    providers: [{ provide: InsuranceHttpService, useValue: { getByCode: () => NEVER } }],
  });
  const fixture = TestBed.createComponent(InsuranceSelectorComponent);
  // Without an insuranceType the template looks the name up by code. Editing is on by default, so
  // the list comes from insurances and needs no selection.
  fixture.componentRef.setInput('insurances', [{ code: 'rail', price: 10 }]);
  fixture.componentRef.setInput('count', 2);
  // Makes the tap emit openPage instead of showing the description in an alert.
  fixture.componentRef.setInput('hasPages', true);
  const opened: string[] = [];
  fixture.componentInstance.openPage.subscribe(({ code }) => opened.push(code));
  await fixture.whenStable();
  expect(fixture.nativeElement.textContent).toMatch(/￥10\s+x2份/);
  fixture.nativeElement.querySelector('button').click();
  expect(opened).toEqual(['rail']);
});
