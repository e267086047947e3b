/*
 * Maps the address samples and the pages they open to paths, and loads the modules of those pages
 * on demand. The sample page pushes `address`, `nation-list` and `doc-picker` by name, so a path
 * renamed here has to change there, too.
 */
import { Routes } from '@angular/router';
import { customFieldRoute } from '@app/people/fields/custom-field.route';
import { CustomizeFieldDataService } from '@app/people/fields/customize-field-data.service';

/**
 * The last route gets the same service class that the sample page injects for its custom field.
 */
export const addressSamplesRoutes: Routes = [
  { path: '', loadComponent: () => import('./address-samples.page').then(m => m.AddressSamplesPage) },
  {
    path: 'address',
    loadChildren: () =>
      import('@app/people/addresses/address-list/address-list.module').then(m => m.AddressListModule),
  },
  {
    path: 'address-editor',
    loadChildren: () =>
      import('@app/people/addresses/address-editor/address-editor.module').then(
        m => m.AddressEditorPageModule,
      ),
  },
  {
    path: 'doc-picker',
    loadChildren: () =>
      import('@app/people/travellers/doc-picker/doc-picker.module').then(m => m.DocPickerPageModule),
  },
  {
    path: 'nation-list',
    loadChildren: () =>
      import('@app/people/fields/nation-list/nation-list.module').then(m => m.NationListPagePageModule),
  },
  customFieldRoute('customize-field', CustomizeFieldDataService),
];
