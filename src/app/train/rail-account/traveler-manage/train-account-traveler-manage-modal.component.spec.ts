import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import { Train12306AccountService } from '../train-12306-account.service';
import { TrainAccountTravelerManageModalComponent } from './train-account-traveler-manage-modal.component';

const traveler = (passengerName: string) => ({ passengerName, docTypeName: '身份证', docNo: '1' });

it('the modal shows the result of each deletion, and the remaining travellers stay ticked', async () => {
  const overlays = new FakeOverlays();
  const deleteTraveler = vi.fn(({ passengerName }: { passengerName: string }) =>
    of({ success: passengerName !== '乙', message: passengerName }),
  );
  const list = { names: ['甲', '乙', '丙'] };
  const accounts = { getTrainAccountTravelers: () => of(list.names.map(traveler)), deleteTraveler };
  TestBed.configureTestingModule({
    providers: [provideOverlays(overlays), { provide: Train12306AccountService, useValue: accounts }],
  });
  const fixture = TestBed.createComponent(TrainAccountTravelerManageModalComponent);
  fixture.componentRef.setInput('options', { identity: '138', numberOfTravelersNeedDeleted: 2 });
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  const confirm = async () => {
    page.querySelector<HTMLElement>('ion-button')!.click();
    await fixture.whenStable();
  };
  await vi.waitFor(() => expect(page.querySelectorAll('ion-checkbox')).toHaveLength(3));
  expect(page.textContent).toContain('删除2位乘客');
  await confirm();
  await vi.waitFor(() => expect(overlays.top('toast')?.options['message']).toBe('请先选择一个或多个常旅客'));
  for (const box of [...page.querySelectorAll('ion-checkbox')].slice(0, 2))
    box.dispatchEvent(new CustomEvent('ionChange', { detail: { checked: true } }));
  await new Promise(done => setTimeout(done, 800));
  list.names = ['乙', '丙'];
  await confirm();
  await vi.waitFor(() => expect(overlays.top('alert')?.options['message']).toBe('甲；乙'));
  expect(deleteTraveler.mock.calls.map(([sent]) => sent)).toMatchObject([
    { passengerName: '甲', identity: '138' },
    { passengerName: '乙', identity: '138' },
  ]);
  await vi.waitFor(() => expect(page.querySelectorAll('ion-checkbox')).toHaveLength(2));
  expect(page.textContent).toContain('删除1位乘客');
  // Deleting 乙 fails again, but the reloaded list no longer contains 乙. The modal must report a success. Wait
  // first: the button ignores a second tap within 700 ms.
  await new Promise(done => setTimeout(done, 800));
  list.names = ['丙'];
  await confirm();
  await vi.waitFor(() => expect(overlays.top('toast')?.options['message']).toBe('删除成功'));
});
