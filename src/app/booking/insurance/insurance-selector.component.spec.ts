import { TestBed } from '@angular/core/testing';
import { NEVER } from 'rxjs';
import { InsuranceHttpService } from '@app/shared/resources/insurance-http.service';
import { InsuranceSelectorComponent } from './insurance-selector.component';

it('shows the price of an insurance while its name is loading', async () => {
  TestBed.configureTestingModule({
    providers: [{ provide: InsuranceHttpService, useValue: { getByCode: () => NEVER } }],
  });
  const fixture = TestBed.createComponent(InsuranceSelectorComponent);
  fixture.componentRef.setInput('insurances', [{ code: 'rail', price: 10 }]);
  fixture.componentRef.setInput('count', 2);
  await fixture.whenStable();
  expect(fixture.nativeElement.textContent).toMatch(/￥10\s+x2份/);
});
