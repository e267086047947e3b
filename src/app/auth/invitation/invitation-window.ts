import { InjectionToken, Type } from '@angular/core';

/**
 * Loads the component of the modal in which the user answers invitations. The caller opens the modal and
 * passes the invitations as its input `invitations`.
 */
export const INVITATION_WINDOW = new InjectionToken<() => Promise<Type<unknown>>>('invitation window', {
  providedIn: 'root',
  factory: () => () => import('./invitation.component').then(m => m.InvitationComponent),
});
