import { BehaviorSubject, filter, firstValueFrom } from 'rxjs';

const given = new BehaviorSubject(false);
export const consent$ = given.asObservable();

/**
 * Whether the user has accepted the privacy policy. Otherwise the app sends no usage data, no data of the user
 * in error reports, and doesn't read the phone's id.
 */
export const hasConsent = (): boolean => given.value;

export const setConsent = (isGiven: boolean): void => given.next(isGiven);

/** Resolves when the user has accepted the privacy policy. */
export const consentGiven: Promise<unknown> = firstValueFrom(given.pipe(filter(isGiven => isGiven)));
