import { ignoreDoubleTaps, notifyWindowOpening } from './double-taps';

it('taps of a burst do not answer the question that the first tap has opened', () => {
  document.body.innerHTML =
    '<button id="opener"></button><section role="alertdialog"><button id="answer"></button></section>';
  const [opener, answer] = ['opener', 'answer'].map(id => document.getElementById(id)!);
  const clickTimes: number[] = [];
  const clock = vi.spyOn(performance, 'now');
  const tap = (target: HTMLElement, time: number, clientX = 10) => {
    clock.mockReturnValue(time);
    target.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true, detail: 1, clientX }));
  };
  answer.addEventListener('click', () => clickTimes.push(performance.now()));
  ignoreDoubleTaps();
  tap(opener, 0);
  // The tap on `opener` opens a dialog, but only after 900 ms. By then the user is tapping the same place
  // again, and would hit `answer` in the dialog.
  clock.mockReturnValue(900);
  notifyWindowOpening(answer.parentElement!);
  for (const time of [1000, 1300, 1600]) tap(answer, time);
  expect(clickTimes).toEqual([]);
  tap(answer, 2100);
  tap(opener, 3000);
  tap(answer, 3100, 200);
  expect(clickTimes).toEqual([2100, 3100]);
  clock.mockRestore();
});
