import { inject } from '@angular/core';
import { NavigationError, Router } from '@angular/router';
import { ReloadOfferService } from '../feedback/reload-offer.service';
import { getLogger } from '../logging/logger';
import { GoHomeService } from '../navigation/go-home.service';
import { errorReport } from '../reporting/error-report';

/** The framework's number for an address that no route matches. */
const noSuchRoute = 4002;

/** A page that cannot be opened: its code did not arrive, or its address leads nowhere. */
export function handleNavigationError({ error, url }: NavigationError): void {
  const goHome = inject(GoHomeService);
  const reloadOffer = inject(ReloadOfferService);
  const { navigated } = inject(Router);
  getLogger('Navigation').warn(url, error);
  errorReport.captureException(error, { url });
  if (error?.code === noSuchRoute) {
    if (!navigated) goHome.goToMainTab();
    return;
  }
  reloadOffer.show(navigated);
}
