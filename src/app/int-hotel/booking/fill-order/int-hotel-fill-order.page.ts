/*
 * Ties the parts of the booking form together: it passes the user's choices to the store and the
 * child components to the submit service. The store, the submit service and the payment are
 * provided here, so each opened form has its own. Guests, custom fields and invoice stay in their
 * child components until the order is placed, when this page hands those components over. If a
 * section is not valid, the submit service reports it through a stream, and the page shows that
 * section.
 */
import { Component, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { addIcons } from 'ionicons';
import { informationCircleOutline } from 'ionicons/icons';
import { FormFootDirective } from '@app/booking/form-foot.directive';
import { injectMissingFieldView } from '@app/booking/missing-fields';
import { organisationTypes } from '@app/core/constants';
import { AuthService } from '@app/core/session/auth.service';
import { travelTypeNotices } from '@app/hotel/booking/fill-order/travel-type-notices';
import { InvoiceInfoComponent } from '@app/invoice/invoice-info/invoice-info.component';
import { ContactFieldsComponent, type ContactRow } from '@app/people/contact-fields/contact-fields.component';
import { CustomizeFieldDataInfoComponent } from '@app/people/fields/customize-field-data-info/customize-field-data-info.component';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { FeeFootComponent } from '@app/shared/ui/fee-detail/fee-foot.component';
import { injectFormView } from '@app/shared/ui/form-view';
import { SlideCoverComponent } from '@app/shared/ui/slide-cover/slide-cover.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { TravelTypeChoiceComponent } from '@app/shared/ui/travel-type-choice/travel-type-choice.component';
import { IntHotelCheckPolicyComponent } from '../check-policy/int-hotel-check-policy.component';
import { IntHotelFeeDetailComponent } from '../fee-detail/int-hotel-fee-detail.component';
import { IntHotelCustomerListComponent } from '../guests/int-hotel-customer-list.component';
import { IntHotelFrequentTravellersComponent } from '../guests/int-hotel-frequent-travellers.component';
import { IntHotelInfoComponent } from '../hotel-info/int-hotel-info.component';
import type { IntHotelFillOrderSection } from './fill-order-errors';
import { IntHotelFillOrderStore } from './int-hotel-fill-order-store.service';
import { IntHotelFillOrderService } from './int-hotel-fill-order.service';
import { IntHotelSubmitService } from './int-hotel-submit.service';
import { NewIntHotelOrderPayment } from './new-int-hotel-order-payment.service';

/** The booking form of the chosen room in an international hotel. */
@Component({
  selector: 'app-int-hotel-fill-order',
  imports: [
    ContactFieldsComponent,
    CustomizeFieldDataInfoComponent,
    ErrorStatusComponent,
    FeeFootComponent,
    FormFootDirective,
    IntHotelCheckPolicyComponent,
    IntHotelCustomerListComponent,
    IntHotelFeeDetailComponent,
    IntHotelFrequentTravellersComponent,
    IntHotelInfoComponent,
    InvoiceInfoComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonIcon,
    IonTextarea,
    SlideCoverComponent,
    ThrottleClickDirective,
    TitleBarComponent,
    TravelTypeChoiceComponent,
  ],
  providers: [
    IntHotelFillOrderStore,
    IntHotelFillOrderService,
    IntHotelSubmitService,
    NewIntHotelOrderPayment,
  ],
  templateUrl: './int-hotel-fill-order.page.html',
  styleUrl: './int-hotel-fill-order.page.scss',
})
export class IntHotelFillOrderPage {
  protected readonly store = inject(IntHotelFillOrderStore);
  protected readonly submit = inject(IntHotelSubmitService);
  /**
   * Receives the section with an error from the subscription in the constructor, and offers it to
   * the template as invalidSection.
   */
  private readonly gaps = injectMissingFieldView<IntHotelFillOrderSection>();

  /**
   * Undefined until the check has answered, which a template treats like false.
   */
  protected readonly showTravelType = toSignal(inject(AuthService).checkTypes(organisationTypes));
  /**
   * Whether the fee details are open.
   */
  protected readonly isShowCost = signal(false);
  protected readonly invalidSection = this.gaps.invalidSection;
  protected readonly notices = travelTypeNotices;
  /**
   * Each control is the name of a field in the store's contactForm, so the two must be changed
   * together.
   */
  protected readonly contactRows: ContactRow[] = [
    { control: 'name', title: '联系人', placeholder: '请输入姓名' },
    { control: 'mobile', title: '联系电话', placeholder: '请输入联系电话' },
    { control: 'email', title: '邮箱', placeholder: '请输入邮箱' },
  ];

  /**
   * These four queries give undefined while their component is not on the page, so each use has to
   * allow for that.
   */
  private readonly employees = viewChild(IntHotelCustomerListComponent);
  private readonly travellers = viewChild(IntHotelFrequentTravellersComponent);
  private readonly customField = viewChild(CustomizeFieldDataInfoComponent);
  private readonly invoice = viewChild(InvoiceInfoComponent);

  constructor() {
    addIcons({ informationCircleOutline });
    // Like takeUntilDestroyed below, this belongs in the constructor, where Angular can still
    // inject.
    injectFormView(this.store.contactForm);
    // Ends with the page, so a late report can't reach a closed form.
    this.submit.invalidSection$.pipe(takeUntilDestroyed()).subscribe(section => this.gaps.show(section));
  }

  /** Business and private trips choose guests from different lists, so a switch clears the rooms. */
  protected onTravelTypeChange(isOnBusiness: boolean): void {
    // Also changes the service fee, the way to pay and the custom field, which the store computes
    // from this signal. The view is updated only later, so the queries below still find the list
    // that was on screen before the switch.
    this.store.isOnBusiness.set(isOnBusiness);
    this.employees()?.clear();
    // The optional calls let the same code serve both directions, whichever of the lists is
    // present.
    this.travellers()?.clear();
  }

  /**
   * Collects the parts for the submit service, which gets the components themselves and not their
   * values.
   */
  protected placeOrder(): void {
    // Closes the fee details first, so they don't cover a section that is then shown as
    // incomplete.
    this.isShowCost.set(false);
    // The employee list is taken if it is present, otherwise the travellers; the exclamation mark
    // relies on one of them being rendered. An invoice is passed on only if the user pays
    // personally. For a business trip on credit it stays undefined, even if the component is still
    // there.
    this.submit.placeOrder({
      guests: (this.employees() ?? this.travellers())!,
      customField: this.customField(),
      invoice: this.store.isPersonalPay() ? this.invoice() : undefined,
    });
  }
}
