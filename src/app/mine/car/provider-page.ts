/** Run and laid inside the pages of the car-hailing provider, whose class names they rely on. */

export const readExitTag = 'return window.exitTag;';
export const clearExitTag = 'window.exitTag = null;';

/** Puts a back arrow of ours, which ends the visit, in place of the provider's own. */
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
