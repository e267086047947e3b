/** The way back of a page itself; windows and panels have a higher priority. */
const pagePriority = 10;

type Close = () => unknown;

/** Closes what the phone's back button would close before it leaves the page. Undefined when nothing is open. */
export function closingOfTopWindow(): Close | undefined {
  let top: Close | undefined;
  let highest = pagePriority;
  const register = (priority: number, close: Close) => {
    if (priority > highest) [highest, top] = [priority, close];
  };
  document.dispatchEvent(new CustomEvent('ionBackButton', { detail: { register } }));
  return top;
}
