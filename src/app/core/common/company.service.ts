import { Injectable, inject } from '@angular/core';
import { Title } from '@angular/platform-browser';
import { urlQuery, withoutParameter } from './url-query';

/**
 * The edition of the app that shows a partner company's name and logo, too. The app runs in this edition if
 * the URL that started it has the parameter `company`.
 */
@Injectable({ providedIn: 'root' })
export class CompanyService {
  private readonly title = inject(Title);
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
    this.kept = urlQuery(url).get('company') || undefined;
    this.title.setTitle(this.kept ? '枫岭澄岚商旅' : '澄岚商旅');
  }

  /**
   * If the link of a partner company has started the app, adds the link's parameter `company` to the URL of a
   * page. After a reload, the app then still shows the partner's name and logo.
   */
  addTo(address: string): string {
    if (!this.kept || new URLSearchParams(location.search).has('company')) return address;
    const [page, fragment] = address.split('#');
    const query = new URLSearchParams({ company: this.kept });
    return `${page}${page.includes('?') ? '&' : '?'}${query}${fragment ? `#${fragment}` : ''}`;
  }

  takeOutOf(address: string): string {
    return withoutParameter(address, 'company');
  }
}
