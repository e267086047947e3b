import { Component, OnInit, computed, inject, input, signal } from '@angular/core';
import { forkJoin } from 'rxjs';
import { getLogger } from '@app/core/logging/logger';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { DiscountPipe } from '@app/shared/format/pipes/discount.pipe';
import { RuleLinesPipe } from '@app/shared/format/pipes/rule-lines.pipe';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { FareRuleService, type FareRule, type FareRuleQuery } from './fare-rule.service';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';

/** The cabin above its rules. */
export interface FareLine {
  bunkName?: string;
  discount?: number | string;
  factBunkPrice?: number;
}

/** What a refund, a change and baggage cost, for each leg of a trip. */
@Component({
  selector: 'policy-info',
  imports: [DiscountPipe, RuleLinesPipe, ThrottleClickDirective, YuanPipe],
  templateUrl: './policy-info.component.html',
  styleUrl: './rules-sheet.scss',
  host: { class: 'mvr-sheet' },
})
export class PolicyInfoComponent implements OnInit {
  /** Rules that an order carries. */
  readonly snapshot = input<readonly FareRule[]>([]);
  /** Fares whose rules the gateway is asked for, in place of a snapshot. */
  readonly params = input<readonly FareRuleQuery[]>();
  readonly bunks = input<readonly FareLine[]>([]);
  readonly isRoundTrip = input(false);
  /** The name of the first leg. */
  readonly title = input<string>();
  readonly showCloseBtn = input(false);

  private readonly answers = signal<readonly FareRule[]>([]);
  protected readonly isLoading = signal(false);
  protected readonly hasFailed = signal(false);
  protected readonly current = signal(0);
  protected readonly policyList = computed(() => (this.params() ? this.answers() : this.snapshot()));
  protected readonly legs = computed(() =>
    this.isRoundTrip() ? this.policyList().map((_, leg) => (leg ? '返程' : this.title() || '去程')) : [],
  );
  protected readonly bunk = computed(() => this.bunks()[this.current()]);
  protected readonly rule = computed(() => this.policyList()[this.current()]);

  protected readonly closeModal = injectCloseWindow();
  private readonly http = inject(FareRuleService);
  private readonly logger = getLogger('PolicyInfoComponent');

  ngOnInit(): void {
    this.load();
  }

  protected load(): void {
    const queries = this.params();
    if (!queries?.length) return;
    this.isLoading.set(true);
    this.hasFailed.set(false);
    forkJoin(queries.map(query => this.http.queryDetail(query))).subscribe({
      next: rules => {
        this.answers.set(rules);
        this.isLoading.set(false);
      },
      error: error => {
        this.logger.warn('getReturnPolicy', error);
        this.hasFailed.set(true);
        this.isLoading.set(false);
      },
    });
  }
}
