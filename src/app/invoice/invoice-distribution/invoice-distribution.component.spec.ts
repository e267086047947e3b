/*
 * Tests that confirming the invoice and delivery page with something missing shows the right
 * message and keeps the page open. Services are replaced by stubs, and each case varies only the
 * query parameters and the address book.
 */
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { NEVER, Subject, of } from 'rxjs';
import { ToastService } from '@app/core/feedback/toast.service';
import { RouterService } from '@app/core/navigation/router.service';
import { AddressService } from '@app/people/addresses/address.service';
import type { DeliveryAddress } from '@app/people/records';
import { InvoiceService } from '../invoice.service';
import type { OrderInvoice } from '../records';
import { InvoiceDistributionComponent } from './invoice-distribution.component';

/**
 * Has only the fields that matter here, hence the cast. Its id differs from the "2" of the last
 * case, which stands for a deleted address.
 */
const address = { id: '1', consignee: '林知远' } as DeliveryAddress;

it.each([
  ['an invoice if it was opened for an invoice', { needInvoiceInfo: true }, [address], '请选择发票信息'],
  ['only an address if it was opened without an invoice', {}, [], '请选择配送地址'],
  ['another address if the chosen one has been deleted', { addressId: '2' }, [address], '请选择配送地址'],
])('the invoice and delivery page requires %s', async (_name, queryParams, book, expectedToast) => {
  const showToast = vi.fn();
  const back = vi.fn();
  // Neither subject emits, so no invoice or address is chosen during the test.
  const invoices = new Subject<OrderInvoice>();
  const addresses = new Subject<DeliveryAddress>();
  TestBed.configureTestingModule({
    providers: [
      { provide: ActivatedRoute, useValue: { snapshot: { queryParams } } },
      { provide: AddressService, useValue: { watchSelect: () => addresses, getAll: () => of(book) } },
      { provide: InvoiceService, useValue: { watchChange: () => invoices, getAll: () => NEVER } },
      { provide: RouterService, useValue: { back, push: vi.fn() } },
      { provide: ToastService, useValue: { showToast } },
    ],
  });
  const fixture = TestBed.createComponent(InvoiceDistributionComponent);
  // Lets the page take in the address book before the tap.
  await fixture.whenStable();
  fixture.nativeElement.querySelector('.mvr-foot ion-button').click();
  // Exactly one message, even if more than one thing is missing.
  expect(showToast).toHaveBeenCalledExactlyOnceWith(expectedToast);
  expect(back).not.toHaveBeenCalled();
});
