/*
 * Checks the alert dialog at two levels. The component is rendered with a fake modal to see what
 * taps do to it, and the service runs with a fake controller to see when it opens a window and
 * with which options. The component tests share `open`, which returns the fake modal together with
 * the rendered page.
 */
import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { ModalController } from '@app/core/feedback/overlay-controllers';
import { AlertWindowComponent, AlertWindowOptions } from './alert-window.component';
import { AlertWindowService } from './alert-window.service';

async function open(options: AlertWindowOptions) {
  // Starts as true, so the case with `backdropDismiss: false` proves that `ngOnInit` overwrites
  // the modal's own setting.
  const modal = { dismiss: vi.fn(), backdropDismiss: true };
  TestBed.configureTestingModule({
    providers: [
      { provide: IonModalToken, useValue: modal },
      { provide: ModalController, useValue: {} },
    ],
  });
  const fixture = TestBed.createComponent(AlertWindowComponent);
  fixture.componentRef.setInput('options', options);
  await fixture.whenStable();
  return { modal, page: fixture.nativeElement as HTMLElement };
}

it('a button runs its action once and closes its own window', async () => {
  const action = vi.fn();
  const { modal, page } = await open({
    title: '舱位已售完',
    backdropDismiss: true,
    buttons: [{ title: '重新查询', action }],
  });
  const button = page.querySelector<HTMLElement>('.buttons button')!;
  button.click();
  button.click();
  expect(action).toHaveBeenCalledOnce();
  // The dialog has `backdropDismiss: true`, so a click that bubbled from the button to the host
  // would run `tapBeside` and dismiss a second time. A count of one rules that out, too.
  expect(modal.dismiss).toHaveBeenCalledOnce();
});

it.each([true, false])('a tap beside the buttons closes the window: %s', async backdropDismiss => {
  const { modal, page } = await open({ title: '温馨提示', backdropDismiss });
  page.querySelector<HTMLElement>('.title')!.click();
  expect(modal.dismiss).toHaveBeenCalledTimes(backdropDismiss ? 1 : 0);
  expect(modal.backdropDismiss).toBe(backdropDismiss);
});

it('opens only when subscribed to and emits once, with the default icon and button', async () => {
  const result = { data: undefined, role: undefined };
  // The unused parameter is declared so that `lastCall?.[0].componentProps` below has a type.
  const create = vi.fn(async (_: { componentProps: unknown }) => ({
    present: async () => undefined,
    onDidDismiss: async () => result,
  }));
  TestBed.configureTestingModule({ providers: [{ provide: ModalController, useValue: { create } }] });
  const window = TestBed.inject(AlertWindowService).alert({ title: '提交成功' });
  expect(create).not.toHaveBeenCalled();
  const yielded = await new Promise(resolve => window.subscribe(resolve));
  expect(yielded).toBe(result);
  expect(create.mock.lastCall?.[0].componentProps).toEqual({
    options: {
      title: '提交成功',
      iconPath: 'assets/icon/flight/alert-icon.svg',
      buttons: [{ title: '知道了' }],
    },
  });
});
