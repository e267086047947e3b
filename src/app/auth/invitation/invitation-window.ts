import { InjectionToken, Type } from '@angular/core';

/** Loads the modal in which the user answers invitations. Its input `invitations` takes the ones to show. */
export const INVITATION_WINDOW = new InjectionToken<() => Promise<Type<unknown>>>('invitation window', {
  providedIn: 'root',
  factory: () => () => import('./invitation.component').then(m => m.InvitationComponent),
});
