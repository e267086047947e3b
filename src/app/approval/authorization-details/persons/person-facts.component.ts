/*
 * Connects a person's record, handed over by the previous page, with the cards that show it. The
 * helper function turns the record into groups of facts through a mapping that the calling page
 * chooses, and the component draws any such groups without knowing the product. For each fact the
 * template prefers lines, then a masked value with its ciphertext, then the plain or translated
 * value. Only the last form falls back to 未填写 when it is empty.
 */
import { AsyncPipe } from '@angular/common';
import { Component, Signal, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { InAppBrowser } from '@app/core/device/in-app-browser';
import { getLogger } from '@app/core/logging/logger';
import { injectRecordParam } from '@app/core/navigation/record-param';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { DesensitizationTextComponent } from '@app/shared/ui/desensitization-text/desensitization-text.component';
import type { FactGroup } from './person-facts';

/** Returns the details of the person whom the previous page has passed to this one as a record. */
export function injectPersonFacts<T extends object>(
  name: string,
  factsOf: (person: T) => FactGroup[],
): Signal<FactGroup[]> {
  // Runs once per call, outside the computed. The computed only reads the resulting signal, so the
  // facts follow the record if it changes.
  const record = injectRecordParam<T>(name);
  return computed(() => {
    const person = record();
    // Without a record the mapping is not called, so factsOf can rely on a person being there.
    return person ? factsOf(person) : [];
  });
}

/** The details of a person in an order, in groups. */
@Component({
  selector: 'app-person-facts',
  imports: [AsyncPipe, DesensitizationTextComponent, DictValuePipe, IonButton, ThrottleClickDirective],
  template: `
    @for (group of groups(); track $index) {
      <section class="mvr-card">
        @if (group.title) {
          <h2>{{ group.title }}</h2>
        }
        <dl class="mvr-facts">
          @for (fact of group.facts; track $index) {
            <dt>{{ fact.label }}</dt>
            <dd>
              @if (fact.lines) {
                @for (line of fact.lines; track $index) {
                  <div>{{ line }}</div>
                }
              } @else if (fact.ciphertext) {
                <desensitization-text [text]="fact.value" [cipherText]="fact.ciphertext" />
              } @else {
                {{
                  (fact.dictionary ? (fact.value | dictValue: fact.dictionary | async) : fact.value) ||
                    '未填写'
                }}
              }
              @if (fact.boardingCardFilePath; as path) {
                <ion-button size="small" fill="outline" (throttleClick)="showBoardingPass(path)"
                  >查看登机牌</ion-button
                >
              }
            </dd>
          }
        </dl>
      </section>
    }
  `,
  styles: `
    h2 {
      margin: 0 0 12px;
    }
    dl {
      margin: 0;
    }
  `,
})
export class PersonFactsComponent {
  private readonly browser = inject(InAppBrowser);
  private readonly logger = getLogger('PassengerDetailsPageComponent');
  readonly groups = input.required<readonly FactGroup[]>();

  /**
   * The button that calls this exists only for a fact with a non-empty boardingCardFilePath, so
   * the path is never empty here.
   */
  protected showBoardingPass(path: string): void {
    this.logger.debug('showBoardingPass', path);
    this.browser.openDocument(path, '登机牌');
  }
}
