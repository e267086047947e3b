/*
 * Draws one passenger card for both government booking forms, business and private. It wraps the
 * general passenger card and adds up to three paragraphs: the issuing bank, the paying unit and a
 * note on the identity check. The card changes no data itself: it passes the taps on remove and
 * edit to the list around it.
 */
import { AsyncPipe } from '@angular/common';
import { Component, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { BankCnNamePipe } from '@app/shared/format/pipes/bank-cn-name.pipe';
import { BudgetNamePipe } from '@app/shared/format/pipes/budget-name.pipe';
import type { FlightPassenger, OrganisationPassenger } from '../../shared/booking-records';
import { FlightPassengerInfoComponent } from '../../booking/fill-order/flight-passenger-info.component';

/**
 * A status without an entry here, or a missing status, gives undefined, and the template then
 * leaves the note out.
 */
const identityNotes: Partial<Record<string, string>> = {
  Failure: '公务员身份核验不通过,请修改乘机人信息',
  WaitVerify: '公务员身份正在核验中',
  None: '该乘机人在发卡行没有公务卡，请确定乘机人的公务员身份',
};

/**
 * Adds the four fields that this template reads itself, so that the lists of business and private
 * trips can both pass their own kind of passenger.
 */
type ShownPassenger = FlightPassenger &
  Pick<
    OrganisationPassenger,
    'verifyIdentityBankCode' | 'budgetUnitCode' | 'budgetUnitName' | 'verifyStatus'
  >;

/** Shows a passenger of a government booking, with the official card or the paying unit. */
@Component({
  selector: 'app-gp-passenger-info',
  imports: [AsyncPipe, BankCnNamePipe, BudgetNamePipe, FlightPassengerInfoComponent, IonIcon],
  template: `
    @let person = passenger();
    <app-flight-passenger-info
      [passenger]="person"
      [problem]="problem()"
      [canDelete]="canDelete()"
      (remove)="remove.emit()"
      (edit)="edit.emit()"
    >
      @if (person.verifyIdentityBankCode) {
        <p>发卡行 {{ person.verifyIdentityBankCode | bankCnName | async }}</p>
      }
      @if (person.budgetUnitCode) {
        <p>付款单位 {{ person.budgetUnitName || (person.budgetUnitCode | budgetName | async) }}</p>
      }
      @if (identityNotes[person.verifyStatus ?? '']; as note) {
        <p last [class.waiting]="person.verifyStatus === 'WaitVerify'">
          <ion-icon name="alert-circle" aria-hidden="true" />{{ note }}
        </p>
      }
    </app-flight-passenger-info>
  `,
  styles: `
    :host {
      display: block;
    }
    p {
      margin: 0;
    }
    [last] {
      display: flex;
      gap: 4px;
      color: var(--mvr-danger-text);
    }
    .waiting {
      color: var(--mvr-primary-text);
    }
    ion-icon {
      flex: none;
      margin-top: 3px;
      font-size: 15px;
    }
  `,
})
export class GpFlightPassengerInfoComponent {
  /**
   * If the passenger has a unit code but no unit name, the template looks the name up by the code.
   */
  readonly passenger = input.required<ShownPassenger>();
  /** The error text about missing or wrong data of the passenger. */
  readonly problem = input<string>();
  /**
   * The list for private trips does not set this, so its passengers can be deleted.
   */
  readonly canDelete = input(true);
  /**
   * Carries no value, because the parent already knows the passenger and the index from its own
   * loop.
   */
  readonly remove = output<void>();
  readonly edit = output<void>();

  /**
   * A template can reach members of its class but not constants of the module, hence this field.
   */
  protected readonly identityNotes = identityNotes;
}
