import { inject } from '@angular/core';
import { NavigationError, Router } from '@angular/router';
import { AlertService } from '../feedback/alert.service';
import { escapeHtml } from '../feedback/escape-html';
import { LoadingService } from '../feedback/loading.service';
import { offerReload } from '../feedback/reload-offer';
import { AppError, isBusinessError } from '../http/app-error';
import { getLogger } from '../logging/logger';
import { GoHomeService } from '../navigation/go-home.service';
import { secondTry } from '../navigation/second-try';
import { errorReport } from '../reporting/error-report';

/** The framework's number for an address that no route matches. */
const noSuchRoute = 4002;

/** A page that cannot be opened: its code did not arrive, or its address leads nowhere. */
export function handleNavigationError({ error, url }: NavigationError): void {
  const goHome = inject(GoHomeService);
  const router = inject(Router);
  const alert = inject(AlertService);
  const skipReloadOffer = inject(LoadingService).skipsReloadOffer;
  const navigation = router.currentNavigation();
  getLogger('Navigation').warn(url, error);
  errorReport.captureException(error, { url });
  if (error?.code === noSuchRoute) {
    if (!router.navigated) goHome.goToMainTab();
    return;
  }
  if (error instanceof AppError) {
    // Nobody is kept out for want of a page: the gateway didn't let the user in, or couldn't be asked. Of that the HTTP
    // chain has told.
    if (isBusinessError(error)) void alert.showMessageAlert(escapeHtml(error.message));
    if (!router.navigated) goHome.goToMainTab();
    return;
  }
  if (skipReloadOffer) return;
  // What was typed into the page in view stays. A step through the history is no new page to open.
  const canTryAgain =
    router.navigated && navigation?.trigger === 'imperative' && navigation.extras.info !== secondTry;
  const openAgain = () =>
    void router.navigateByUrl(navigation!.initialUrl, { ...navigation!.extras, info: secondTry });
  offerReload(router.navigated, canTryAgain ? openAgain : undefined);
}
