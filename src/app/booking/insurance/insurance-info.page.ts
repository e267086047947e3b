/*
 * Shows one insurance, chosen by the query parameters of the URL. The code parameter triggers a
 * request whose answer fills the page, while the number of policies and the note about the company
 * come straight from the URL. Until a product has arrived, only the title bar and an empty content
 * area are shown.
 */
import { AsyncPipe } from '@angular/common';
import { Component, computed, inject } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, type Params } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { EMPTY, catchError, distinctUntilChanged, filter, switchMap } from 'rxjs';
import { getLogger } from '@app/core/logging/logger';
import { isTrue } from '@app/core/navigation/is-true';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { InsuranceHttpService } from '@app/shared/resources/insurance-http.service';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';

/**
 * The pipe binds more loosely than the || operator, so a missing price becomes 0 before yuan
 * formats it. The count and the company note sit inside the product block and so wait for the
 * answer too.
 */
@Component({
  selector: 'app-insurance-info',
  imports: [YuanPipe, AsyncPipe, DictValuePipe, IonContent, TitleBarComponent],
  template: `
    <ion-header barTitle="保险详情" />
    <ion-content>
      @if (product(); as product) {
        <section class="mvr-card">
          <h2>{{ product.type | dictValue: 'InsuranceType' | async }}</h2>
          <p class="mvr-between">
            价格:
            <span class="mvr-price">{{ product.price || 0 | yuan }}</span>
          </p>
          <p class="mvr-between">
            数量:
            <span>{{ count() }}份</span>
          </p>
        </section>
        <section class="mvr-card">
          <h2>理赔说明</h2>
          <p class="text">{{ product.description }}</p>
        </section>
        @if (isBoughtByCompany()) {
          <p class="company mvr-note">
            <img src="assets/icon/flight/attention.png" alt="" />
            <b>注意</b> 该保险是公司为保障员工出行安全配置的保险
          </p>
        }
      }
    </ion-content>
  `,
  styles: `
    h2 {
      margin: 0 0 8px;
    }
    p {
      margin: 8px 0 0;
    }
    .text {
      color: var(--mvr-text-2);
      white-space: pre-line;
      overflow-wrap: anywhere;
    }
    .company {
      margin: 0 16px;
    }
    img {
      width: 14px;
      height: 14px;
      margin-inline-end: 4px;
      vertical-align: -2px;
    }
  `,
})
export class InsuranceInfoPage {
  private readonly http = inject(InsuranceHttpService);
  private readonly logger = getLogger('InsuranceInfoPage');

  protected readonly query = toSignal<Params, Params>(inject(ActivatedRoute).queryParams, {
    initialValue: {},
  });
  /** Number of insurance policies, from the page's URL. Any text that isn't a number counts as 0. */
  protected readonly count = computed(() => Number(this.query()['count']) || 0);
  /**
   * Both parameters must be true; one alone leaves the note out.
   */
  protected readonly isBoughtByCompany = computed(
    () => isTrue(this.query()['buyCompulsively']) && isTrue(this.query()['isOnBusiness']),
  );
  private readonly code = computed<string | undefined>(() => this.query()['code']);
  /**
   * The filter drops a missing code, so no request is sent without one. Because of that,
   * distinctUntilChanged still matters after a signal: if the code goes from A to undefined and
   * back to A, the second A sends nothing. A different code makes switchMap drop the request that
   * is still running.
   */
  protected readonly product = toSignal(
    toObservable(this.code).pipe(
      filter(code => !!code),
      distinctUntilChanged(),
      switchMap(code =>
        this.http.getByCode(code!).pipe(
          catchError(error => {
            // Caught inside switchMap, so that a failure ends just this request and a later code
            // can still load. EMPTY emits nothing: if the first request fails, product stays
            // undefined.
            this.logger.warn('getInsuranceDetail', error);
            return EMPTY;
          }),
        ),
      ),
    ),
  );
}
