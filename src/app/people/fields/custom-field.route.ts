import type { Type } from '@angular/core';
import type { Route } from '@angular/router';
import { CustomField } from './custom-field';

/** The editor of a custom field, below the booking form that has it. */
export const customFieldRoute = (path: string, field: Type<CustomField>): Route => ({
  path,
  providers: [{ provide: CustomField, useExisting: field }],
  loadComponent: () =>
    import('./customize-field-editor/customize-field-editor.page').then(m => m.CustomizeFieldEditorPage),
});
