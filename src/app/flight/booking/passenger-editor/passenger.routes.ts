import type { Route, Routes } from '@angular/router';
import { approvalListRoute, approvalPassengersRoute } from '@app/approval/approval-list.routes';
import { peoplePickerRoutes } from '@app/people/people-pickers.routes';

/**
 * The pages on which the user chooses and edits the passengers of an organisation's booking. `editor` is the
 * route of the corporate or the government editor.
 */
export const passengerRoutes = (editor: Route): Routes => [
  ...peoplePickerRoutes,
  {
    path: 'frequent-travellers',
    loadChildren: () =>
      import('@app/people/travellers/frequent-traveller-list/frequent-traveller-list.module').then(
        m => m.FrequentTravellerListPageModule,
      ),
  },
  approvalListRoute,
  { ...approvalPassengersRoute, path: 'passenger-list' },
  { ...editor, path: 'passenger-editor' },
];
