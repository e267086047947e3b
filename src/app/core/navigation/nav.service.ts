import { Injectable } from '@angular/core';

/** What the service needs of a page stack inside a modal. */
export interface ModalNav {
  push(page: unknown, params?: Record<string, unknown> | null): Promise<boolean>;
  pop(): Promise<boolean>;
  setRoot(page: unknown, params?: Record<string, unknown> | null): Promise<boolean>;
}

/** The page stack of a modal that has one of its own. */
@Injectable({ providedIn: 'root' })
export class NavService {
  nav?: ModalNav;

  async push(nav: ModalNav | undefined, page: unknown, params?: Record<string, unknown>): Promise<void> {
    if (!nav) return;
    this.nav = nav;
    await nav.push(page, params);
  }

  async pop(nav: ModalNav | undefined): Promise<void> {
    await nav?.pop();
  }

  async setRoot(nav: ModalNav | undefined, page: unknown, params?: Record<string, unknown>): Promise<void> {
    if (!nav) return;
    this.nav = nav;
    await nav.setRoot(page, params);
  }
}
