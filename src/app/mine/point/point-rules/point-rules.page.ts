import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { catchError, map, of } from 'rxjs';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { DictValuesPipe } from '@app/shared/format/pipes/dict-values.pipe';
import { SkeletonCardsComponent } from '@app/shared/ui/skeleton-cards/skeleton-cards.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { PointsRuleHttpService } from '../points-rule-http.service';
import type { PointsRule } from '../points-records';

/** Returns how a booking earns points, or an empty text for a rule without a ratio. */
export function ratioText({ method, ratio }: PointsRule): string {
  if (!ratio || method === 'None') return '';
  return method === 'Amount' ? `每${Number((1 / ratio).toFixed(2))}元积1分` : `每单每乘机人积${ratio}分`;
}

/** Explains what points are good for, and how the bookings of each product earn them. */
@Component({
  selector: 'page-point-rules',
  imports: [AsyncPipe, DictValuePipe, DictValuesPipe, IonContent, SkeletonCardsComponent, TitleBarComponent],
  templateUrl: './point-rules.page.html',
  styles: `
    p {
      margin: 8px 0 0;
      color: var(--mvr-text-2);
      font-size: 14px;
    }
    .rule {
      margin-top: 12px;
      padding: 10px 12px;
      border-radius: 8px;
      background: var(--mvr-page);
      font-size: 13px;
      line-height: 1.7;
    }
    b {
      font-weight: 600;
      font-size: 14px;
    }
  `,
})
export class PointRulesPage {
  private readonly logger = getLogger('PointRulesPage');

  /** If the rules don't load, the page still shows its other texts. */
  protected readonly rules = toSignal(
    inject(PointsRuleHttpService)
      .getAll()
      .pipe(
        map(rules => (rules ?? []).map(rule => ({ ...rule, ratioText: ratioText(rule) }))),
        catchError((error: unknown) => {
          BusinessErrorHandler.handleError(error, 'getAll', this.logger);
          return of([]);
        }),
      ),
  );
}
