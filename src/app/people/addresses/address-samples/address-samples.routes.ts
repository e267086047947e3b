/*
 * Declares a page and, as its siblings, the routes that the pickers navigate to. The paths are a
 * contract with those pickers: `AddressPickerComponent`, for example, pushes `address-editor`.
 */
import { Routes } from '@angular/router';
import { customFieldRoute } from '../../fields/custom-field.route';
import { CustomizeFieldDataService } from '../../fields/customize-field-data.service';

/** The pickers as a booking page opens them: as pages below it and as windows. */
export const addressSamplesRoutes: Routes = [
  { path: '', loadComponent: () => import('./address-samples.page').then(m => m.AddressSamplesPage) },
  {
    path: 'address',
    // Brings the list's own child route along, so the editor can also be reached at
    // `address/editor`.
    loadChildren: () => import('../address-list/address-list.module').then(m => m.AddressListModule),
  },
  {
    path: 'address-editor',
    // The same editor module as below the list, at the path that the address picker uses.
    loadChildren: () =>
      import('../address-editor/address-editor.module').then(m => m.AddressEditorPageModule),
  },
  {
    path: 'doc-picker',
    loadChildren: () =>
      import('../../travellers/doc-picker/doc-picker.module').then(m => m.DocPickerPageModule),
  },
  {
    path: 'nation-list',
    loadChildren: () =>
      import('../../fields/nation-list/nation-list.module').then(m => m.NationListPagePageModule),
  },
  customFieldRoute('customize-field', CustomizeFieldDataService),
];
