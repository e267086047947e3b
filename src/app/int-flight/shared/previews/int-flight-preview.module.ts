// The app doesn't use this file, but code outside this repository may import it.

import { NgModule } from '@angular/core';
import { IntFlightApprovalPolicyComponent } from '@app/policy/int-flight-approval-policy/int-flight-approval-policy.component';
import { IntFlightBuildOrderPenaltyDetailComponent } from './int-flight-build-order-penalty-detail.component';
import { IntFlightDetailPreviewComponent } from './int-flight-detail-preview.component';
import { IntFlightPreviewListComponent } from './int-flight-preview-list.component';
import { IntFlightRouteDetailPreviewComponent } from './int-flight-route-detail-preview.component';

/** Components that show flight offers and their fare rules. */
const previews = [
  IntFlightApprovalPolicyComponent,
  IntFlightBuildOrderPenaltyDetailComponent,
  IntFlightDetailPreviewComponent,
  IntFlightPreviewListComponent,
  IntFlightRouteDetailPreviewComponent,
];

@NgModule({ imports: previews, exports: previews })
export class IntFlightPreviewModule {}
