/*
 * Puts `H5LoginPage` at the empty child path, so the parent route supplies its address.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { H5LoginPage } from './h5-login.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', pathMatch: 'full', component: H5LoginPage }])] })
export class H5LoginModule {}
