import { InjectionToken, Type } from '@angular/core';

/** Loads the component of the invitation window; its input `invitations` takes the invitations to show. */
export const INVITATION_WINDOW = new InjectionToken<() => Promise<Type<unknown>>>('invitation window', {
  providedIn: 'root',
  factory: () => () => import('./invitation.component').then(m => m.InvitationComponent),
});
