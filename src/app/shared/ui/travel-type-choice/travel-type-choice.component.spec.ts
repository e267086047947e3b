/*
 * Checks that a tap only asks, and that `change` emits after the user confirms. `AlertService` is
 * replaced by a stub that keeps the options of the alert, so that the tests can read its title and
 * message and call `okCallback` themselves, in place of the user.
 */
import { TestBed } from '@angular/core/testing';
import { AlertService, type CustomAlertOptions } from '@app/core/feedback/alert.service';
import { TravelTypeChoiceComponent } from './travel-type-choice.component';

it.each([
  { choice: 'to 因私', isOnBusiness: true, tapped: '因私', title: '切换为因私出行后' },
  { choice: 'to 因公', isOnBusiness: false, tapped: '因公', title: '切换为因公出行后' },
  { choice: 'not for the chosen type', isOnBusiness: true, tapped: '因公', title: undefined },
])(
  'asks for confirmation before the travel type changes: $choice',
  async ({ isOnBusiness, tapped, title }) => {
    const shownAlerts: CustomAlertOptions[] = [];
    const alerts = { showAlertWithCustomOptions: (options: CustomAlertOptions) => shownAlerts.push(options) };
    TestBed.configureTestingModule({ providers: [{ provide: AlertService, useValue: alerts }] });
    const fixture = TestBed.createComponent(TravelTypeChoiceComponent);
    fixture.componentRef.setInput('isOnBusiness', isOnBusiness);
    fixture.componentRef.setInput('consequence', '需要重新搜索航班');
    await fixture.whenStable();
    const answers: boolean[] = [];
    // Subscribe before the tap: an output doesn't repeat earlier values to new subscribers.
    fixture.componentInstance.change.subscribe(answer => answers.push(answer));

    const root: HTMLElement = fixture.nativeElement;
    [...root.querySelectorAll('button')].find(button => button.textContent?.includes(tapped))?.click();
    expect(shownAlerts[0]?.title).toBe(title);
    // Nothing may be emitted before the alert is answered.
    expect(answers).toEqual([]);
    // Does nothing in the third case, where no alert was shown and `answers` must stay empty.
    shownAlerts[0]?.okCallback?.({});
    expect(answers).toEqual(title ? [!isOnBusiness] : []);
    // The old travel type must stay marked, since only the page can change it.
    await fixture.whenStable();
    expect(root.querySelector('[aria-checked=true]')?.textContent).toContain(isOnBusiness ? '因公' : '因私');
  },
);

it('also asks after a tap on the chosen type if the page wants that, and lists the consequences', async () => {
  const ask = vi.fn();
  TestBed.configureTestingModule({
    providers: [{ provide: AlertService, useValue: { showAlertWithCustomOptions: ask } }],
  });
  const fixture = TestBed.createComponent(TravelTypeChoiceComponent);
  fixture.componentRef.setInput('isOnBusiness', true);
  fixture.componentRef.setInput('asksForChosen', true);
  fixture.componentRef.setInput('consequence', { OnBusiness: ['支付方式根据系统配置'], OnPrivate: [] });
  await fixture.whenStable();
  const answers: boolean[] = [];
  fixture.componentInstance.change.subscribe(answer => answers.push(answer));
  // The first button is 因公, which is already chosen here.
  fixture.nativeElement.querySelector('button').click();
  const [{ title, message, okCallback }] = ask.mock.calls[0];
  // The tap was on 因公, so the message comes from the list under `OnBusiness`, with one list item
  // for each line.
  expect([title, message]).toEqual(['切换为因公出行后', '<ul><li>支付方式根据系统配置</li></ul>']);
  okCallback();
  expect(answers).toEqual([true]);
});
