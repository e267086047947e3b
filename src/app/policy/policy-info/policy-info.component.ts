import { Component, OnInit, computed, inject, input, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { helpCircleOutline } from 'ionicons/icons';
import { forkJoin } from 'rxjs';
import { getLogger } from '@app/core/logging/logger';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { DiscountPipe } from '@app/shared/format/pipes/discount.pipe';
import { RuleLinesPipe } from '@app/shared/format/pipes/rule-lines.pipe';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { FareRuleService, type FareRule, type FareRuleQuery } from './fare-rule.service';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';

/** The cabin and price of a chosen or booked flight, shown above the fare rules. */
export interface FareLine {
  bunkName?: string;
  discount?: number | string;
  factBunkPrice?: number;
}

/**
 * A sheet with the refund, change and baggage rules of the chosen or booked fares. On a round trip, it has a
 * tab for each flight that it shows.
 */
@Component({
  selector: 'policy-info',
  imports: [DiscountPipe, IonIcon, RuleLinesPipe, ThrottleClickDirective, YuanPipe],
  templateUrl: './policy-info.component.html',
  styleUrl: './rules-sheet.scss',
  styles: `
    // The rules stand below their labels. Beside them, most would need two lines.
    .fees {
      display: block;
    }
    .fees dt {
      padding-bottom: 0;
    }
    .fees dt + dd {
      padding-top: 2px;
      border-top: 0;
    }
  `,
  host: { class: 'mvr-sheet' },
})
export class PolicyInfoComponent implements OnInit {
  /** The fare rules that are stored with an order. Undefined for a flight without rules. */
  readonly snapshot = input<readonly (FareRule | undefined)[]>([]);
  /** Fares whose rules are requested from the gateway. If set, `snapshot` is ignored. */
  readonly params = input<readonly FareRuleQuery[]>();
  readonly bunks = input<readonly FareLine[]>([]);
  readonly isRoundTrip = input(false);
  /** The label of the first tab, which can be that of the return flight. By default "去程". */
  readonly title = input<string>();
  readonly showCloseBtn = input(false);

  private readonly answers = signal<readonly FareRule[]>([]);
  protected readonly isLoading = signal(false);
  protected readonly hasFailed = signal(false);
  protected readonly current = signal(0);
  protected readonly policyList = computed(() => (this.params() ? this.answers() : this.snapshot()));
  protected readonly tabLabels = computed(() =>
    this.isRoundTrip() ? this.policyList().map((_, leg) => (leg ? '返程' : this.title() || '去程')) : [],
  );
  protected readonly bunk = computed(() => this.bunks()[this.current()]);
  protected readonly rule = computed(() => this.policyList()[this.current()]);

  protected readonly closeModal = injectCloseWindow();
  private readonly http = inject(FareRuleService);
  private readonly logger = getLogger('PolicyInfoComponent');

  constructor() {
    addIcons({ helpCircleOutline });
  }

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
