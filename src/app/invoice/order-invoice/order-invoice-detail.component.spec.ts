import { TestBed } from '@angular/core/testing';
import { RouterService } from '@app/core/navigation/router.service';
import { OrderInvoiceDetailComponent } from './order-invoice-detail.component';

it.each([
  ['an invoice', { title: '海悦科技' }, '发票信息'],
  ['no invoice', null, ''],
  ['an invoice record without a title', { title: '', status: 'Issued', filePaths: [] }, ''],
  ['an issued invoice without a title', { title: '', status: 'Issued', filePaths: ['a.pdf'] }, '发票信息'],
])('an order with %s', async (_, invoice, heading) => {
  TestBed.configureTestingModule({ providers: [{ provide: RouterService, useValue: {} }] });
  const fixture = TestBed.createComponent(OrderInvoiceDetailComponent);
  fixture.componentRef.setInput('invoice', invoice);
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  expect(page.querySelector('h2')?.textContent ?? '').toBe(heading);
});
