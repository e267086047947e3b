import { ignoreEarlyTaps, notifyAppearance } from './early-taps';

/** Taps are counted at these times, in milliseconds. */
let counted: number[];
const clock = vi.spyOn(performance, 'now');
const at = (time: number) => clock.mockReturnValue(time);
const tap = (target: Element, time: number, clientX = 10) => {
  at(time);
  target.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true, detail: 1, clientX }));
};
const draw = (html: string) => {
  document.body.innerHTML = html;
  const buttons = [...document.querySelectorAll('button')];
  for (const button of buttons.slice(1))
    button.addEventListener('click', () => counted.push(performance.now()));
  return buttons;
};

beforeAll(ignoreEarlyTaps);
beforeEach(() => (counted = []));
afterAll(() => clock.mockRestore());

it('taps of a burst do not answer the question that the first tap has opened', () => {
  const [opener, answer] = draw('<button></button><section role="alertdialog"><button></button></section>');
  tap(opener, 0);
  // The tap on `opener` opens a dialog, but only after 900 ms. By then the user is tapping the same place
  // again, and would hit `answer` in the dialog.
  at(900);
  notifyAppearance(answer.parentElement!);
  for (const time of [1000, 1300, 1600, 1890]) tap(answer, time);
  expect(counted).toEqual([]);
  tap(answer, 2300);
  tap(opener, 3000);
  tap(answer, 3100, 200);
  expect(counted).toEqual([2300, 3100]);
});

it('a pay sheet that slides in slowly can be read before a second tap pays', () => {
  const [submit, pay] = draw('<button></button><ion-modal><button></button></ion-modal>');
  const sheet = pay.parentElement!;
  tap(submit, 10_000);
  at(11_000);
  sheet.dispatchEvent(new Event('ionModalWillPresent', { bubbles: true }));
  tap(pay, 11_700);
  at(11_800);
  sheet.dispatchEvent(new Event('ionModalDidPresent', { bubbles: true }));
  tap(pay, 12_700);
  expect(counted).toEqual([]);
  tap(pay, 13_200);
  expect(counted).toEqual([13_200]);
});

it('a button in a new window counts each tap of a user who has begun to use the window', () => {
  const [open, more] = draw('<button></button><ion-modal><button></button></ion-modal>');
  const guests = more.parentElement!;
  tap(open, 15_000);
  guests.dispatchEvent(new Event('ionModalWillPresent', { bubbles: true }));
  at(15_400);
  guests.dispatchEvent(new Event('ionModalDidPresent', { bubbles: true }));
  const taps = [15_700, 15_900, 16_100];
  for (const time of taps) tap(more, time, 200);
  expect(counted).toEqual(taps);
});

it('a second tap presses no button at the foot of the next page while that page is new', () => {
  const [submit, back, next] = draw(
    '<button></button><main><button></button><ion-footer><button></button></ion-footer></main>',
  );
  const page = back.parentElement!;
  tap(submit, 20_000);
  at(21_000);
  page.dispatchEvent(new Event('ionViewWillEnter'));
  tap(next, 21_500);
  at(21_600);
  page.dispatchEvent(new Event('ionViewDidEnter'));
  tap(next, 22_000);
  expect(counted).toEqual([]);
  // Two quick taps on "back" go back twice.
  tap(back, 22_050);
  tap(next, 22_200);
  expect(counted).toEqual([22_050, 22_200]);
});

it('a button that has just appeared takes no taps, but keys press it', () => {
  const [filter, row] = draw('<button></button><button><b>同意</b></button>');
  tap(filter, 30_000);
  at(31_000);
  notifyAppearance(row);
  tap(row.firstElementChild!, 31_250, 200);
  row.click();
  tap(row, 31_350, 100);
  expect(counted).toEqual([31_250, 31_350]);
  // The user taps the same place again.
  at(32_000);
  notifyAppearance(row);
  tap(row, 32_450, 100);
  tap(row, 32_550, 100);
  expect(counted).toEqual([31_250, 31_350, 32_550]);
});
