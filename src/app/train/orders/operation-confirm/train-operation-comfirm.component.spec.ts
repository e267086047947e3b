/*
 * Checks the texts of the confirmation dialog for each operation, and the answers that its two
 * buttons emit.
 */
import { TestBed } from '@angular/core/testing';
import { TrainOperationConfirmComponent } from './train-operation-comfirm.component';

/**
 * The dialog prints `estimateReturn` and doesn't calculate it. Here 170 equals 180 - 2 x 5, but
 * the case with an insurance refund and a service fee still expects 170.
 */
const fee = { fee: 5, serviceFee: 0, delta: 180, moneyDesc: '预计退还金额', estimateReturn: 170 };

it.each([
  ['退票', {}, '确认退票 应退票款: ￥180 预估手续费: ￥5 x 2 预计退还金额: ￥170'],
  [
    '退票',
    { insuranceFee: 20, serviceFee: 3, isFeeChanged: true },
    '由于时间变化，手续费变更 应退票款: ￥180 退还保险金额 ￥20 x 1 预估手续费: ￥5 x 2 系统使用费: ￥3 x 2 预计退还金额: ￥170',
  ],
  ['改签', {}, '确认改签 票面差价: ￥180 x 2 预估手续费: ￥5 x 2 预计退还金额: ￥170'],
  ['改签', { isHighToLow: true }, '确认改签 应退票款: ￥180 x 2 预估手续费: ￥5 x 2 预计退还金额: ￥170'],
  ['支付', {}, '确认支付 预估手续费: ￥5 x 2 预计退还金额: ￥170'],
])('the confirmation of %s with %o', async (operation, more, text) => {
  const fixture = TestBed.createComponent(TrainOperationConfirmComponent);
  const inputs = { operation, feeInfo: { ...fee, ...more }, count: 2, insuranceCount: 1 };
  // The required inputs have to be set before the first rendering, which reads them.
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  const lines = [...page.querySelectorAll('h2, dt, dd')].map(line => line.textContent!.trim());
  expect(lines.join(' ')).toBe(text);
  const answers: boolean[] = [];
  fixture.componentInstance.done.subscribe(answer => answers.push(answer));
  // The buttons are clicked in page order, first cancel and then confirm, hence `false` before
  // `true`.
  for (const button of page.querySelectorAll('ion-button')) button.click();
  expect(answers).toEqual([false, true]);
});
