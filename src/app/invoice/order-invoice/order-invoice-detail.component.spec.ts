/*
 * Renders the component once per case and compares its heading; an expected empty string means
 * that the whole section is absent.
 */
import { TestBed } from '@angular/core/testing';
import { RouterService } from '@app/core/navigation/router.service';
import { OrderInvoiceDetailComponent } from './order-invoice-detail.component';

it.each([
  ['an invoice', '发票信息', { title: '海悦科技' }],
  ['no invoice', '', null],
  ['an invoice record without a title', '', { title: '', status: 'Issued', filePaths: [] }],
  ['an issued invoice without a title', '发票信息', { title: '', status: 'Issued', filePaths: ['a.pdf'] }],
])('an order with %s has the heading "%s"', async (_, heading, invoice) => {
  // An empty router is enough, as no case opens a file.
  TestBed.configureTestingModule({ providers: [{ provide: RouterService, useValue: {} }] });
  const fixture = TestBed.createComponent(OrderInvoiceDetailComponent);
  fixture.componentRef.setInput('invoice', invoice);
  // Waits until the new input has been rendered; before that, the page has no heading to read.
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  expect(page.querySelector('h2')?.textContent ?? '').toBe(heading);
});
