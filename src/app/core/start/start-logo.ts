const findLogo = () => document.querySelector('.start-logo');

/** True while the start logo is behind the app. It is visible until a page covers it. */
export const isLogoThere = (): boolean => !!findLogo();

/** Removes the start logo, which would show through while pages slide. */
export const removeLogo = (): void => findLogo()?.remove();
