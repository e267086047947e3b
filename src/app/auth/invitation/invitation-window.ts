import { InjectionToken, Type } from '@angular/core';

/** Loads the window in which the user answers invitations; it takes them as its input `invitations`. */
export const INVITATION_WINDOW = new InjectionToken<() => Promise<Type<unknown>>>('invitation window', {
  providedIn: 'root',
  factory: () => () => import('./invitation.component').then(m => m.InvitationComponent),
});
