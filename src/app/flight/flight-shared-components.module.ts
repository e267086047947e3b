// The app doesn't use this file, but code outside this repository may import it.

import { NgModule } from '@angular/core';
import { FlightApprovalPolicyComponent } from '@app/policy/flight-approval-policy/flight-approval-policy.component';
import { IntFlightApprovalPolicyComponent } from '@app/policy/int-flight-approval-policy/int-flight-approval-policy.component';
import { OverrunReasonItemComponent } from '@app/policy/overrun-reason-modal/overrun-reason-item.component';
import { OverrunReasonPage } from '@app/policy/overrun-reason-modal/overrun-reason.page';
import { PassengerOverrunInfoComponent } from '@app/policy/passenger-overrun-info/passenger-overrun-info.component';
import { FlightAttentionComponent } from './shared/flight-attention/flight-attention.component';
import { FlightSpecialTipComponent } from './shared/flight-attention/flight-special-tip.component';
import { BunkPriceVerifyLoadingComponent } from './booking/confirmations/bunk-price-verify-loading.component';
import { FlightConflictsTipComponent } from './booking/confirmations/flight-conflicts-tip.component';
import { FlightTimeChangedModalComponent } from './booking/confirmations/flight-time-changed-modal.component';
import { PurchaseExternalConfirmComponent } from './shared/purchase-external-confirm/purchase-external-confirm.component';
import { FlightRuleComponent } from './shared/carriage-rules/flight-rule.component';
import { FeeDetailListComponent } from './shared/fee-panel/fee-detail-list.component';
import { FlightOrderFeeDetailComponent } from './shared/fee-panel/flight-order-fee-detail.component';
import { FlightDetailComponent } from './shared/flight-view/flight-detail.component';
import { FlightPreviewComponent } from './shared/flight-view/flight-preview.component';
import { OrderFlightDetailComponent } from './shared/flight-view/order-flight-detail.component';
import { OrderFlightPreviewComponent } from './shared/flight-view/order-flight-preview.component';
import { BankCardRecognitionComponent } from './gov-booking/identity-check/bank-card-recognition.component';
import { PassengerRecognitionComponent } from './gov-booking/identity-check/passenger-recognition.component';
import { FlightOrderRouteBriefComponent } from './shared/order-summary/flight-order-route-brief.component';
import { OrderContactInfoComponent } from './booking/pay/order-contact-info.component';
import { OrderPassengerListComponent } from './booking/pay/order-passenger-list.component';
import { PenaltyDetailComponent } from './shared/penalty-detail/penalty-detail.component';
import { FlightFillOrderTravelTypeComponent } from './shared/travel-type/flight-fill-order-travel-type.component';

/**
 * One list serves as both `imports` and `exports` of the module below. Angular lets an NgModule
 * export a standalone component only if the module also imports it, so sharing the array keeps the
 * two in step. Only standalone components can be added, because `imports` doesn't accept others.
 * Whoever imports the module can use each of these components in templates; taking one out breaks
 * the templates that get it only through this module. The order of the entries has no effect.
 */
const components = [
  BankCardRecognitionComponent,
  BunkPriceVerifyLoadingComponent,
  FeeDetailListComponent,
  FlightApprovalPolicyComponent,
  FlightAttentionComponent,
  FlightConflictsTipComponent,
  FlightDetailComponent,
  FlightFillOrderTravelTypeComponent,
  FlightOrderFeeDetailComponent,
  FlightOrderRouteBriefComponent,
  FlightPreviewComponent,
  FlightRuleComponent,
  FlightSpecialTipComponent,
  FlightTimeChangedModalComponent,
  IntFlightApprovalPolicyComponent,
  OrderContactInfoComponent,
  OrderFlightDetailComponent,
  OrderFlightPreviewComponent,
  OrderPassengerListComponent,
  OverrunReasonItemComponent,
  OverrunReasonPage,
  PassengerOverrunInfoComponent,
  PassengerRecognitionComponent,
  PenaltyDetailComponent,
  PurchaseExternalConfirmComponent,
];

/** Flight components that booking and order pages share. */
@NgModule({ imports: components, exports: components })
export class FlightSharedComponentsModule {}
