/*
 * Shows the DingTalk sign-in page at the empty child path of its route.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { DingTalkPage } from './dingtalk.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', pathMatch: 'full', component: DingTalkPage }])] })
export class DingTalkModule {}
