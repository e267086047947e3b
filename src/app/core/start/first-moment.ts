const findLogo = () => document.querySelector('.first-moment');

/** From the first moment the logo lies below the app, where it is seen until a page covers it. */
export const isLogoThere = (): boolean => !!findLogo();

/** Pages that slide let through what lies below them. */
export const removeLogo = (): void => findLogo()?.remove();
