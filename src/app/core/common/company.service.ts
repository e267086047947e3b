import { Location } from '@angular/common';
import { Injectable, inject } from '@angular/core';
import { Title } from '@angular/platform-browser';
import { NavigationEnd, Router } from '@angular/router';
import { filter } from 'rxjs';
import { addressQuery } from './address-query';

/** The co-branded edition, which a start address with the parameter `company` opens. */
@Injectable({ providedIn: 'root' })
export class CompanyService {
  private readonly title = inject(Title);
  private readonly router = inject(Router);
  private readonly location = inject(Location);
  private kept: string | undefined;

  get company(): string | undefined {
    return this.kept;
  }

  get logoUrl(): string {
    return this.isCoCompany() ? 'assets/imgs/logo/tolvenmark.png' : 'assets/imgs/login-logo.png';
  }

  isCoCompany(): boolean {
    return !!this.kept;
  }

  checkStartUrl(url: string): void {
    const isNew = !this.kept;
    this.kept = addressQuery(url).get('company') || undefined;
    this.title.setTitle(this.kept ? '枫岭澄岚商旅' : '澄岚商旅');
    if (this.kept && isNew) this.keepInAddress();
  }

  // A page that is opened again from its address must stay in the edition.
  private keepInAddress(): void {
    this.router.events.pipe(filter(event => event instanceof NavigationEnd)).subscribe(() => {
      if (!this.kept || addressQuery(document.location.href).has('company')) return;
      const path = this.location.path().split('?')[0];
      const query = new URLSearchParams({ company: this.kept }).toString();
      this.location.replaceState(path, query, this.location.getState());
    });
  }
}
