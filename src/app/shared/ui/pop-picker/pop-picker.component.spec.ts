import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { ModalController } from '@app/core/feedback/overlay-controllers';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { NEVER } from 'rxjs';
import { PopPickerComponent } from './pop-picker.component';

const keyValues = [
  { key: 'ID', value: '身份证' },
  { key: 'PASSPORT', value: '护照' },
];

it.each([
  ['the tapped option, even if it is the current one', keyValues, 'ion-radio:last-of-type', 'PASSPORT'],
  ['nothing after a tap outside the panel', keyValues, '.outside', undefined],
  ['nothing if there are no options', [], 'app-sheet-head button', undefined],
])('the picker returns %s', async (_, options, target, answer) => {
  const dismiss = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: IonModalToken, useValue: { dismiss } },
      { provide: ModalController, useValue: {} },
      { provide: CommonInfoService, useValue: { getServiceNumber: () => NEVER } },
    ],
  });
  const fixture = TestBed.createComponent(PopPickerComponent);
  fixture.componentRef.setInput('keyValues', options);
  fixture.componentRef.setInput('currentSelectedKeys', ['PASSPORT']);
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  expect(page.textContent?.includes('暂无数据')).toBe(!options.length);
  page.querySelector<HTMLElement>(target)!.click();
  expect(dismiss).toHaveBeenCalledExactlyOnceWith(answer);
});
