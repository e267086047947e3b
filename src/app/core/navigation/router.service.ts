import { Injectable, inject } from '@angular/core';
import { ActivatedRoute, Data, NavigationEnd, Params, Router } from '@angular/router';
import type { AnimationBuilder } from '@ionic/angular';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { ModalController } from '@app/core/feedback/overlay-controllers';
import { NavController } from '@ionic/angular/nav-controller';
import {
  Observable,
  debounceTime,
  defer,
  distinctUntilChanged,
  filter,
  firstValueFrom,
  startWith,
  switchMap,
} from 'rxjs';
import { getHomeTabPath } from '../constants/kinds';
import { StorageService } from '../session/storage.service';
import { segmentsOf, trimLastSegment, withoutQuery } from './paths';

export interface NavigationOptions {
  animated?: boolean;
  animationDirection?: 'forward' | 'back';
  animation?: AnimationBuilder;
  /** Parameters for the page. Objects among them are passed in memory and don't appear in the URL. */
  queryParams?: Params | null;
  fragment?: string;
  replaceUrl?: boolean;
  state?: Record<string, unknown>;
}

/** Navigates between pages, also by paths relative to the current URL. */
@Injectable({ providedIn: 'root' })
export class RouterService {
  private readonly router = inject(Router);
  private readonly stack = inject(NavController);
  private readonly modals = inject(ModalController);
  private readonly storage = inject(StorageService);

  /** The element that holds the pages of all tabs. Undefined until the page with the tab bar has opened. */
  routerOutlet?: IonRouterOutlet;

  readonly queryParams: Observable<Params> = this.ofCurrentRoute(route => route.queryParams);
  readonly data: Observable<Data> = this.ofCurrentRoute(route => route.data);

  get activedRoute(): ActivatedRoute {
    let route = this.router.routerState.root;
    while (route.firstChild) route = route.firstChild;
    return route;
  }

  navigateForward(url: string, relative = false, options?: NavigationOptions): Promise<boolean> {
    return this.stack.navigateForward(relative ? this.getRelativePath(url) : url, options);
  }

  navigateRoot(url: string, relative = false, options?: NavigationOptions): Promise<boolean> {
    void this.closeModal();
    return this.stack.navigateRoot(relative ? this.getRelativePath(url) : url, options);
  }

  navigateBack(url: string, suffix = '', relative = false, options?: NavigationOptions): Promise<boolean> {
    return this.stack.navigateBack((relative ? this.getRelativePath(url) : url) + suffix, options);
  }

  /** Goes back to the page whose URL ends with `segment`, or with `segment` and `id`. */
  async backToPath(segment: string, id?: string | number, options?: NavigationOptions): Promise<boolean> {
    void this.closeModal();
    const url = this.getCurrentUrl();
    const start = url.lastIndexOf(segment);
    if (start < 0) return false;
    const target = url.slice(0, start + segment.length);
    return this.stack.navigateBack(id === undefined || id === '' ? target : `${target}/${id}`, options);
  }

  /**
   * Opens the page of an order. If the current URL lies below this page, such as "…/hotel-detail/7/refund",
   * goes back to it. Otherwise the order's page replaces all open pages.
   */
  backToOrder(orderUrl: string, options?: NavigationOptions): Promise<boolean> {
    const [id, segment] = segmentsOf(orderUrl).reverse();
    return segmentsOf(this.getCurrentUrl()).includes(segment)
      ? this.backToPath(segment, id, options)
      : this.navigateRoot(orderUrl, false, options);
  }

  async closeModal(): Promise<void> {
    await (await this.modals.getTop())?.dismiss();
  }

  getRelativePath(path: string): string {
    return this.trimLastSegment(this.router.url) + (path ? `/${path}` : '');
  }

  async back(force = false, options?: NavigationOptions): Promise<void> {
    // A page that finds no data calls this with `force` while Ionic is still creating it. Wait until Ionic
    // has added the page to its stack of open pages. Otherwise the page would stay in the stack, and the
    // next tap on the back button would open it again.
    if (force) await Promise.resolve();
    if (!force && this.routerOutlet?.canGoBack()) await this.routerOutlet.pop();
    else await this.stack.navigateBack(this.trimLastSegment(this.router.url), options);
  }

  trimLastSegment(url: string): string {
    return trimLastSegment(url);
  }

  push(segment: string, options?: NavigationOptions, replace = false): Promise<boolean> {
    const base = replace ? this.trimLastSegment(this.router.url) : this.getCurrentUrl();
    return this.stack.navigateForward(`${base}/${segment}`, options);
  }

  /** Opens a page beside the current one: its path differs in the last segment. */
  pushBeside(segment: string, options?: NavigationOptions): Promise<boolean> {
    return this.push(segment, options, true);
  }

  /**
   * Resolves when a page that fits `isWanted` is open and no navigation is running. Wait for this before you
   * open an alert or modal: a navigation would close it.
   */
  async whenPageOpen(isWanted: (url: string) => boolean = () => true): Promise<void> {
    const steps$ = this.router.events.pipe(startWith(undefined), debounceTime(0));
    const isThere = () => !this.router.currentNavigation() && isWanted(this.getCurrentUrl());
    await firstValueFrom(steps$.pipe(filter(isThere)), { defaultValue: undefined });
  }

  getCurrentUrl(): string {
    return withoutQuery(this.router.url);
  }

  /** Goes back to the first page of the tab, and from there to the user's home tab. */
  async backToRoot(options?: NavigationOptions): Promise<true> {
    void this.closeModal();
    const url = this.getCurrentUrl();
    if (url.split('/').length <= 2) return true;
    await this.stack.navigateBack(segmentsOf(url).slice(0, 2).join('/'), options);
    const corpType = (await this.storage.getCurrentUser())?.corpConfig?.corpType;
    await this.stack.navigateRoot(getHomeTabPath(corpType), options);
    return true;
  }

  backToHome(options: NavigationOptions = { animated: false }): Promise<true> {
    return this.backToRoot(options);
  }

  private ofCurrentRoute<T>(read: (route: ActivatedRoute) => Observable<T>): Observable<T> {
    return defer(() =>
      this.router.events.pipe(
        filter(event => event instanceof NavigationEnd),
        startWith(null),
        switchMap(() => read(this.activedRoute)),
        distinctUntilChanged(),
      ),
    );
  }
}
