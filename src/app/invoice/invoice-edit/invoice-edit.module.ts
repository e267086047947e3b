/*
 * Maps the empty child path to the invoice title editor, so that a lazy route can load it.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { InvoiceEditPage } from './invoice-edit.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: InvoiceEditPage }])] })
export class InvoiceEditModule {}
