/*
 * Loads the travel policy of the employee as a single record and shows it with the components for
 * travel standards, approval rules, auditors and authorisation rules. The `LoadedRecord` gets the
 * function that sends the request, and the constructor starts the loading.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { map } from 'rxjs';
import { PolicyDisplayHttpService } from '@app/policy/policy-display-http.service';
import type { ClusteredTravelPolicy } from '@app/policy/records';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import { LoadedRecordComponent } from '@app/shared/ui/loaded-record/loaded-record.component';
import { ApprovalRulesComponent } from '@app/policy/policy-rules/approval-rules.component';
import { AuditorsComponent } from '@app/policy/policy-rules/auditors.component';
import { AuthorizeRulesComponent } from '@app/policy/policy-rules/authorize-rules.component';
import { PolicySectionComponent } from '@app/policy/policy-rules/policy-section.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { TravelStandardsComponent } from './travel-standards.component';

/** The travel rules that apply to the signed-in employee. */
@Component({
  selector: 'app-travel-policy',
  imports: [
    ApprovalRulesComponent,
    AuditorsComponent,
    AuthorizeRulesComponent,
    IonContent,
    LoadedRecordComponent,
    PolicySectionComponent,
    TitleBarComponent,
    TravelStandardsComponent,
  ],
  templateUrl: './travel-policy.page.html',
})
export class TravelPolicyPage {
  private readonly http = inject(PolicyDisplayHttpService);
  /**
   * A reply of `null` becomes an empty object, so an employee without a policy gets a record
   * without rules instead of no record. The parameter's type names `null` to make this case
   * visible to the compiler.
   */
  protected readonly fullTravelPolicy = new LoadedRecord(() =>
    this.http.getClusteredPolicy({}).pipe(map((policy: ClusteredTravelPolicy | null) => policy ?? {})),
  );

  constructor() {
    // Fields are set before the body of the constructor runs, so the record and the `http` that
    // its function reads are ready here.
    this.fullTravelPolicy.loadOnceOpen();
  }
}
