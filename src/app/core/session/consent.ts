import { BehaviorSubject, filter, firstValueFrom } from 'rxjs';

const given = new BehaviorSubject(false);
export const consent$ = given.asObservable();

/**
 * Whether the user has accepted the privacy policy. Before that nobody is counted, no phone identified and no error
 * reported; nor any more once the user has refused it.
 */
export const hasConsent = (): boolean => given.value;

export const setConsent = (isGiven: boolean): void => given.next(isGiven);

/** Settles once the user has accepted the privacy policy. */
export const consentGiven: Promise<unknown> = firstValueFrom(given.pipe(filter(isGiven => isGiven)));
