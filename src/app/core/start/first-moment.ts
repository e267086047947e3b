const findLogo = () => document.querySelector('.first-moment');

/** The start logo is behind the app from the first paint, and visible until a page covers it. */
export const isLogoThere = (): boolean => !!findLogo();

/** The logo would show through while pages slide. */
export const removeLogo = (): void => findLogo()?.remove();
