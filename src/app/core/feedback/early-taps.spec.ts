/*
 * Tests which taps `ignoreEarlyTaps` lets through, on a clock that the tests set. `draw` builds a
 * page and notes in `counted` when its buttons after the first one are pressed. `send` plays the
 * events of windows and pages, and `tap` sends clicks; both move the clock through `at` before
 * they dispatch. The listener is installed once and remembers its last tap from test to test, so
 * `start` moves on by 100 seconds before each one.
 */
import { ignoreEarlyTaps, notifyAppearance } from './early-taps';

/** Each test begins at another time, since `ignoreEarlyTaps` remembers the taps of the last one. */
let start = 0;
/** When the taps counted, in milliseconds since the start of the test. */
let counted: number[];
/**
 * Until `at` sets a value, the spy calls the real `performance.now`. The time stamps of events
 * don't follow this clock, so `tap` overwrites them.
 */
const clock = vi.spyOn(performance, 'now');
const at = (time: number) => clock.mockReturnValue(start + time);
/** By default, the time stamp is so late that a busy machine delays no tap. */
const tap = (target: Element, time: number, clientX = 10, timeStamp = Infinity) => {
  // The listener reads the clock while `dispatchEvent` runs, so set it first. `detail` has to be
  // 1, because clicks with 0 count as keys and pass unchecked.
  at(time);
  const event = new MouseEvent('click', { bubbles: true, cancelable: true, detail: 1, clientX });
  Object.defineProperty(event, 'timeStamp', { value: timeStamp });
  target.dispatchEvent(event);
};
const send = (target: Element, event: string, time: number) => {
  at(time);
  target.dispatchEvent(new Event(event));
};
/** Collects the taps on all buttons but the first one, which opens something. */
const draw = (html: string) => {
  // This creates new elements, so the times noted for the elements of earlier tests don't apply to
  // them.
  document.body.innerHTML = html;
  const buttons = [...document.querySelectorAll('button')];
  for (const button of buttons.slice(1))
    button.addEventListener('click', () => counted.push(performance.now() - start));
  return buttons;
};
const steadily = Array.from({ length: 10 }, (_, index) => 350 * (index + 1));

// Vitest calls the function that `beforeAll` gets back after the last test, which removes the
// listeners.
beforeAll(ignoreEarlyTaps);
beforeEach(() => {
  counted = [];
  start += 100_000;
});
afterAll(() => clock.mockRestore());

// Standing still at 500 starts the time for reading: 1000 ms for a modal or alert, so 1400 is
// ignored and 1750 counts, but 500 ms for the others, so 1050 counts.
it.each([
  ['ion-modal', 'ionModal', 1750],
  ['ion-alert', 'ionAlert', 1750],
  ['ion-action-sheet', 'ionActionSheet', 1050],
  ['ion-popover', 'ionPopover', 1050],
])(
  'at the place of the last tap, an %s takes no tap until it has stood still for a while',
  (name, events, first) => {
    const [open, answer] = draw(`<button></button><${name}><button></button></${name}>`);
    tap(open, 0);
    send(answer.parentElement!, `${events}WillPresent`, 100);
    tap(answer, 350);
    send(answer.parentElement!, `${events}DidPresent`, 500);
    for (const time of steadily.slice(1)) tap(answer, time);
    expect(counted).toEqual(steadily.filter(time => time >= first));
  },
);

it('taps count after a second if no event reports that a window stands still', () => {
  const [open, answer] = draw('<button></button><ion-modal><button></button></ion-modal>');
  tap(open, 0);
  send(answer.parentElement!, 'ionModalWillPresent', 100);
  for (const time of steadily) tap(answer, time);
  // Without `DidPresent`, the limit stays at 100 + 1000 = 1100. The tap at 1050 just misses it,
  // and the next one comes at 1400.
  expect(counted[0]).toBe(1400);
});

it('taps of a burst do not answer the question that the first tap has opened late', () => {
  const [open, answer] = draw('<button></button><section role="alertdialog"><button></button></section>');
  tap(open, 0);
  at(900);
  // An `alertdialog` is a question, so its place is blocked until 900 + 1000 = 1900. The ignored
  // taps don't extend that.
  notifyAppearance(answer.parentElement!);
  for (const time of [1000, 1300, 1600, 1890]) tap(answer, time);
  expect(counted).toEqual([]);
  tap(answer, 1910);
  expect(counted).toEqual([1910]);
});

it('a pay sheet that slides in slowly can be read before a second tap pays', () => {
  const [submit, pay] = draw('<button></button><ion-modal><button></button></ion-modal>');
  tap(submit, 0);
  send(pay.parentElement!, 'ionModalWillPresent', 1000);
  tap(pay, 1900);
  // This moves the limit from 2000 to 2100 + 1000 = 3100, a time at which a tap already counts.
  send(pay.parentElement!, 'ionModalDidPresent', 2100);
  tap(pay, 3000);
  expect(counted).toEqual([]);
  tap(pay, 3100);
  expect(counted).toEqual([3100]);
});

it('after the first tap that counts, a window counts each tap, even while it slides in', () => {
  const [open, more] = draw('<button></button><ion-modal><button></button></ion-modal>');
  tap(open, 0);
  send(more.parentElement!, 'ionModalWillPresent', 0);
  tap(more, 250, 200);
  // This is 100 px from the last tap, so only the first 300 ms matter, and they are over. Counting
  // deletes the entry of the modal, so `DidPresent` finds none to extend.
  tap(more, 350, 100);
  send(more.parentElement!, 'ionModalDidPresent', 400);
  tap(more, 450, 200);
  tap(more, 600, 200);
  expect(counted).toEqual([350, 450, 600]);
});

it('a double tap elsewhere, just as the pay sheet opens, does not pay, but a user who taps on gets through', () => {
  const [submitAgain, pay] = draw('<button></button><ion-modal><button></button></ion-modal>');
  tap(submitAgain, 0, 200);
  send(pay.parentElement!, 'ionModalWillPresent', 1000);
  // Ignored, since 1200 < 1300, but it makes this the last place. From here on the time for
  // reading holds, in the end until 1450 + 1000 = 2450.
  tap(pay, 1200);
  tap(pay, 1400);
  send(pay.parentElement!, 'ionModalDidPresent', 1450);
  for (let time = 1600; time <= 2800; time += 200) tap(pay, time);
  expect(counted).toEqual([2600, 2800]);
});

it('a modal that opens by itself takes no taps for as long as its content has asked', () => {
  const [, accept] = draw('<button></button><ion-modal><section><button></button></section></ion-modal>');
  const content = accept.parentElement!;
  at(0);
  notifyAppearance(content, 1200);
  send(content.parentElement!, 'ionModalWillPresent', 0);
  // The listener skips this event for the child of a modal. Otherwise the limit of 1200 would drop
  // to 300, and the tap at 1100 would count.
  send(content, 'ionViewWillEnter', 0);
  send(content.parentElement!, 'ionModalDidPresent', 400);
  send(content, 'ionViewDidEnter', 400);
  tap(accept, 1100);
  tap(accept, 1250, 100);
  expect(counted).toEqual([1250]);
});

it('the second tap of a double tap that closes a window does not hit the page below, a later one does', () => {
  const [close, below] = draw('<ion-modal><button></button></ion-modal><button></button>');
  tap(close, 0);
  for (const time of [200, 490, 510]) tap(below, time);
  expect(counted).toEqual([510]);
});

it('a second tap presses no button at the foot of the next page, but others, such as "back"', () => {
  const [open, back, next] = draw(
    '<button></button><main><button></button><ion-footer><button></button></ion-footer></main>',
  );
  const page = back.parentElement!;
  const foot = next.parentElement!;
  foot.remove();
  tap(open, 0);
  send(page, 'ionViewWillEnter', 500);
  // The order has loaded.
  page.append(foot);
  tap(next, 900);
  send(page, 'ionViewDidEnter', 1000);
  tap(next, 1400);
  expect(counted).toEqual([]);
  // "Back" isn't in the foot, so it counts although the page is new until 1500. That also deletes
  // the entry of the page.
  tap(back, 1450);
  tap(next, 1550);
  expect(counted).toEqual([1450, 1550]);
});

it('a button that has just appeared takes no taps, but keys press it', () => {
  const [filter, row] = draw('<button></button><button><b>同意</b></button>');
  tap(filter, 0);
  at(1000);
  notifyAppearance(row);
  tap(row.firstElementChild!, 1250, 200);
  // The clock still stands at 1250, so the first 1250 in `counted` comes from this call and not
  // from the ignored tap before it.
  row.click();
  tap(row, 1350, 100);
  expect(counted).toEqual([1250, 1350]);
  // The user taps the same place again.
  at(2000);
  notifyAppearance(row);
  tap(row, 2450, 100);
  tap(row, 2550, 100);
  expect(counted).toEqual([1250, 1350, 2550]);
});

// The delay is held between 0 and 1000 ms. At worst the tap at 2510 is taken for one at 1510, just
// past the limit of 1000 + 500 = 1500.
it.each([0, -1e9, 1e12])('a tap with the wrong time stamp %d counts at most a second later', timeStamp => {
  const [filter, row] = draw('<button></button><button></button>');
  tap(filter, 0, 10, timeStamp);
  at(1000);
  notifyAppearance(row);
  tap(row, 2510, 10, timeStamp);
  tap(row, 2600, 10, timeStamp);
  expect(counted).toEqual([2510, 2600]);
});
