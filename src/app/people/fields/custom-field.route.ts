import type { Type } from '@angular/core';
import type { Route } from '@angular/router';
import { CustomField } from './custom-field';

/** The route of the page on which the user edits the field added by the organisation. */
export const customFieldRoute = (path: string, field: Type<CustomField>): Route => ({
  path,
  providers: [{ provide: CustomField, useExisting: field }],
  loadComponent: () =>
    import('./customize-field-editor/customize-field-editor.page').then(m => m.CustomizeFieldEditorPage),
});
