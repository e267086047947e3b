import { Injectable } from '@angular/core';

/** The methods of a modal's page stack that `NavService` calls. */
export interface ModalNav {
  push(page: unknown, params?: Record<string, unknown> | null): Promise<boolean>;
  pop(): Promise<boolean>;
  setRoot(page: unknown, params?: Record<string, unknown> | null): Promise<boolean>;
}

/** Opens and closes pages inside a modal that has its own page stack. */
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
