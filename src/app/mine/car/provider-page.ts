/** Scripts and styles for the pages of the car-hailing provider; they rely on its class names. */

export const readExitTag = 'return window.exitTag;';
export const clearExitTag = 'window.exitTag = null;';

/**
 * The app runs this script in the web pages of the car-hailing provider. It replaces their back arrow with
 * one that leads back to the app: a tap sets `window.exitTag`, and `CarService` then closes the window.
 */
export const takeOverBackButton = `
  if (document.getElementById('app-back-button')) return;
  const original = document.querySelector('.back_icon');
  if (!original) return;
  const ours = original.cloneNode(true);
  ours.id = 'app-back-button';
  ours.addEventListener('click', () => { window.exitTag = 'exit'; });
  original.replaceWith(ours);
`;

export const providerPageStyles = `
  img.back { width: 20px; height: 20px; }
  .back_icon { position: relative; }
  .back_icon::after { content: ''; position: absolute; inset: -20px; }
  .header, .headers, .cheader, .seachinput { padding-top: env(safe-area-inset-top) !important; }
`;
