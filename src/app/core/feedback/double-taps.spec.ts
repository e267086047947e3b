import { swallowSecondTaps } from './double-taps';

it('lets no tap of a burst answer the window that its first one has opened', () => {
  document.body.innerHTML =
    '<button id="opener"></button><ion-alert><button id="answer"></button></ion-alert>';
  const [opener, answer] = ['opener', 'answer'].map(id => document.getElementById(id)!);
  const answered: number[] = [];
  const clock = vi.spyOn(performance, 'now');
  const tap = (target: HTMLElement, time: number, clientX = 10) => {
    clock.mockReturnValue(time);
    target.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true, detail: 1, clientX }));
  };
  answer.addEventListener('click', () => answered.push(performance.now()));
  swallowSecondTaps();
  tap(opener, 0);
  answer.closest('ion-alert')!.dispatchEvent(new Event('ionAlertWillPresent', { bubbles: true }));
  for (const time of [300, 600, 900, 1200]) tap(answer, time);
  expect(answered).toEqual([]);
  tap(answer, 1700);
  tap(opener, 3000);
  tap(answer, 3100, 200);
  expect(answered).toEqual([1700, 3100]);
  clock.mockRestore();
});
