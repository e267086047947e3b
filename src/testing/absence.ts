/** Makes the page emit the event that browsers send when it becomes hidden or visible. */
export function setVisibility(state: DocumentVisibilityState): void {
  Object.defineProperty(document, 'visibilityState', { value: state, configurable: true });
  document.dispatchEvent(new Event('visibilitychange'));
}

/** The user leaves the app and returns after so many minutes. Needs fake timers, of which none run meanwhile. */
export function leaveAppFor(minutes: number): void {
  setVisibility('hidden');
  vi.setSystemTime(Date.now() + minutes * 60_000);
  setVisibility('visible');
}
