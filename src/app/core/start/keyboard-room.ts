import {
  EMPTY,
  debounceTime,
  filter,
  fromEvent,
  map,
  merge,
  skipWhile,
  startWith,
  switchMap,
  takeUntil,
} from 'rxjs';
import type { DeviceKeyboard } from '../device/keyboard';

/** Keeps the field that the user types in above the phone's keyboard. */
export function makeRoomForKeyboard(keyboard: DeviceKeyboard, isAndroid: boolean): void {
  if (isAndroid) sendMissingHideEvents(keyboard);
  else void keyboard.showDoneKey();
  const { willShow$, didShow$, didHide$ } = keyboard;
  willShow$.subscribe(({ keyboardHeight }) => {
    setFootersShown(false);
    liftFocusedField(keyboardHeight);
  });
  // The keyboard stays open when its "next" key moves the focus to another field. And on slow phones, the
  // window shrinks only after the keyboard has opened.
  const fullHeight = window.innerHeight;
  const shrinks$ = fromEvent(window, 'resize').pipe(filter(() => window.innerHeight < fullHeight));
  const changes$ = isAndroid ? merge(fromEvent(document, 'focusin'), shrinks$) : EMPTY;
  // The field in focus has already scrolled up when the keyboard began to open. But the last fields of a page
  // can scroll above the keyboard only when it is fully open, so scroll again.
  didShow$
    .pipe(
      switchMap(({ keyboardHeight }) =>
        changes$.pipe(
          map(() => keyboardHeight),
          startWith(keyboardHeight),
          takeUntil(didHide$),
        ),
      ),
    )
    .subscribe(keyboardHeight => {
      // On iPhones, Ionic makes the room.
      if (isAndroid) makeRoomForField(keyboardHeight);
      liftFocusedField(keyboardHeight);
    });
  didHide$.subscribe(() => {
    setFootersShown(true);
    removeRoom();
  });
}

/**
 * If the user leaves the app while the keyboard is open, Android may close it without an event. The page footers and
 * Ionic's tab bar would then stay hidden, so this function sends the events if the window is high again.
 */
function sendMissingHideEvents({ willShow$, didShow$, didHide$ }: DeviceKeyboard): void {
  const changes$ = merge(fromEvent(window, 'resize'), fromEvent(document, 'visibilitychange'));
  // On slow phones, the window may get its new height only after the first of these two events.
  merge(willShow$, didShow$)
    .pipe(
      switchMap(({ keyboardHeight }) => {
        // An open keyboard may get lower without an event, for example without its row of suggestions, but not by
        // half.
        const isAboveKeyboard = () => window.innerHeight < screen.height - keyboardHeight / 2;
        return changes$.pipe(
          startWith(undefined),
          // A keyboard that covers the page doesn't change the window, which then can't show that it has closed.
          skipWhile(() => !isAboveKeyboard()),
          // When the user returns, Android may open the keyboard again, also without an event.
          debounceTime(500),
          filter(() => !document.hidden && !isAboveKeyboard()),
          takeUntil(didHide$),
        );
      }),
    )
    .subscribe(() => {
      window.dispatchEvent(new Event('keyboardWillHide'));
      window.dispatchEvent(new Event('keyboardDidHide'));
    });
}

/** Hides page footers while the keyboard is open: it would push them up, over the fields. */
function setFootersShown(shown: boolean): void {
  document
    .querySelectorAll<HTMLElement>('.ion-page ion-footer')
    .forEach(footer => (footer.style.display = shown ? '' : 'none'));
}

/** How much of a box lies behind the keyboard. On most phones, the window shrinks, so that nothing does. */
const coveredHeight = ({ bottom }: DOMRect, keyboardHeight: number): number =>
  bottom - Math.min(window.innerHeight, screen.height - keyboardHeight);

export function liftFocusedField(keyboardHeight: number): void {
  const field = document.activeElement;
  const place = field?.getClientRects()[0];
  if (!place) return;
  const hidden = coveredHeight(place, keyboardHeight);
  if (hidden > 0) void field!.closest('ion-content')?.scrollByPoint(0, hidden, 0);
}

const roomSize = '--keyboard-offset';

/**
 * If the keyboard covers the end of the page, lets the page scroll further, so that its last fields can be
 * lifted above the keyboard. A modal without an `ion-content` moves up instead.
 */
function makeRoomForField(keyboardHeight: number): void {
  const field = document.activeElement;
  if (!field?.matches('input, textarea')) return;
  const box = field.closest<HTMLElement>('ion-content, ion-modal');
  if (!box) return;
  const covered = coveredHeight(box.getBoundingClientRect(), keyboardHeight);
  box.style.setProperty(roomSize, `${Math.max(covered, 0)}px`);
  // In a modal, the field may be in a list that has become lower.
  field.scrollIntoView({ block: 'nearest' });
}

function removeRoom(): void {
  document
    .querySelectorAll<HTMLElement>('ion-content, ion-modal')
    .forEach(box => box.style.removeProperty(roomSize));
}
