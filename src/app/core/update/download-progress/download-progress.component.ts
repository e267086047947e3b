/*
 * Follows a download of web content from the plug-in's events to the installation. Progress
 * events, starting with the last one that `UpgradeService` kept, reach `update`, which feeds the
 * percentage and, once the total is reached, starts the first installation. Failures reported as
 * events or returned by `UpgradeService` meet in `tryAgain`, which plans another attempt or gives
 * up. A closed window tells the service to postpone the update, unless a failed download closed
 * it. Outside production, a timer stands in for the events.
 */
import { Component, DestroyRef, OnInit, computed, inject, input, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonButton } from '@ionic/angular/ion-button';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { from, interval, map, merge, take, timeout, timer } from 'rxjs';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { environment } from '../../config/environment';
import { getLogger } from '../../logging/logger';
import { closePersistentWindow } from '../persistent-window';
import { ReleaseNotesComponent } from '../release-notes.component';
import { UpgradeService } from '../upgrade.service';

/**
 * Attempts after the first one, so an installation is tried four times at most.
 */
const installRetries = 3;
const secondsSince = (start: number): number => Math.round((Date.now() - start) / 1000);

/** Shows the progress of a download of new web content, and installs it. */
@Component({
  selector: 'app-download-progress',
  imports: [IonButton, ReleaseNotesComponent, ThrottleClickDirective],
  templateUrl: './download-progress.component.html',
  styleUrl: './download-progress.component.scss',
})
export class DownloadProgressComponent implements OnInit {
  private readonly upgrade = inject(UpgradeService);
  private readonly window = inject(IonModalToken, { optional: true });
  private readonly destroyRef = inject(DestroyRef);
  private readonly logger = getLogger('DownloadProgressComponent');

  readonly updateInfo = input<readonly string[]>([]);
  readonly showReloadAfterInstall = input(false);

  protected readonly total = signal(0);
  protected readonly current = signal(1);
  protected readonly isLoading = signal(true);
  protected readonly failure = signal('');
  protected readonly percent = computed(() => {
    // Until an event brings a total, the share is 0 rather than a division by zero. For example, 9
    // of 200 is 4.5% and shows as 5%.
    const share = this.total() ? this.current() / this.total() : 0;
    return `${Math.round(Math.min(1, share) * 100)}%`;
  });

  private startTime = Date.now();
  private downloadEnd = Date.now();
  private retries = 0;
  /** True after a failed download, when the window closes by itself. */
  private hasLoadFailed = false;
  private installTimer?: ReturnType<typeof setTimeout>;

  constructor() {
    void this.window?.onWillDismiss().then(() => {
      if (!this.hasLoadFailed) this.upgrade.postpone();
    });
    this.destroyRef.onDestroy(() => clearTimeout(this.installTimer));
  }

  ngOnInit(): void {
    if (environment.production) this.followDownload();
    else this.simulateDownload();
  }

  protected close(): void {
    closePersistentWindow(this.window);
  }

  private followDownload(): void {
    const { hotPush, latestProgress } = this.upgrade;
    // The kept event comes first: if the download ended before this window opened, no later event
    // would call `update`.
    const progress$ = merge(from(latestProgress ? [latestProgress] : []), hotPush.progress$);
    const untilClosed = takeUntilDestroyed<unknown>(this.destroyRef);
    progress$.pipe(timeout({ each: 60_000 }), takeUntilDestroyed(this.destroyRef)).subscribe({
      next: event => {
        if (!this.total()) {
          // Numbers may arrive as strings. Compared as text, "9" isn't less than "200", so the
          // download would count as complete.
          this.total.set(Number(event.total));
          this.startTime = Date.now();
        }
        this.update(Number(event.current));
      },
      error: () => {
        // After the download, silence is normal, so the timeout then shows nothing.
        if (this.isLoading()) this.failure.set('下载没有响应，请检查网络后重新打开应用');
      },
    });
    hotPush.beforeInstall$.pipe(untilClosed).subscribe(() => {
      this.downloadEnd = Date.now();
      this.logger.warn(`下载完成,用时${secondsSince(this.startTime)}秒`);
    });
    hotPush.loadFailed$.pipe(untilClosed).subscribe(() => {
      this.logger.warn('onUpdateInstallFailed', '下载失败');
      // Must be set before the window closes, because the dismissal handler reads it to tell a
      // failure from a user's choice.
      this.hasLoadFailed = true;
      this.close();
    });
    hotPush.installed$
      .pipe(untilClosed)
      .subscribe(() => this.logger.warn(`updateInstalled,安装完成,用时${secondsSince(this.downloadEnd)}秒`));
    hotPush.installFailed$.pipe(untilClosed).subscribe(() => {
      this.logger.warn('onUpdateInstallFailed', '安装失败');
      this.tryAgain();
    });
  }

  private tryAgain(): void {
    // A failure can be reported twice. By the second report, the next attempt is already planned.
    if (this.installTimer) return;
    if (this.retries++ < installRetries) this.install();
    else this.giveUp('更新安装失败，您可以继续使用当前版本');
  }

  private giveUp(reason: string): void {
    this.upgrade.giveUp();
    // Keeps the first reason, since the one-minute timer may call this after the retries have run
    // out.
    this.failure.update(earlierReason => earlierReason || reason);
  }

  private simulateDownload(): void {
    this.total.set(20);
    interval(1000)
      .pipe(
        take(20),
        map(step => step + 1),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe(step => this.update(step));
  }

  private update(current: number): void {
    this.current.set(current);
    // `isLoading` lets only the first complete event through, so repeated ones start no second
    // installation.
    if (!this.isLoading() || !this.total() || current < this.total()) return;
    this.isLoading.set(false);
    this.install();
    // After the installation, the app restarts, which closes this window. If it hasn't restarted after a
    // minute, let the user close the window.
    timer(60_000)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => this.giveUp('更新安装没有响应，您可以继续使用当前版本'));
  }

  private install(): void {
    this.installTimer = setTimeout(async () => {
      // Cleared before the wait, so that a failure during this attempt can plan the next one in
      // `tryAgain`.
      this.installTimer = undefined;
      if (!(await this.upgrade.install(this.showReloadAfterInstall()))) this.tryAgain();
    }, 1000);
  }
}
