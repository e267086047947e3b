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

/** Angular's error code for an address that no route matches. */
const noSuchRoute = 4002;

/** Handles a page that can't open: its code or a guard's request failed, or its address is unknown. */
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
    // A guard of the page has sent a request that failed. The HTTP interceptors have shown the error, unless
    // it is a business error.
    if (isBusinessError(error)) void alert.showMessageAlert(escapeHtml(error.message));
    if (!router.navigated) goHome.goToMainTab();
    return;
  }
  if (skipReloadOffer) return;
  // First let the user try again without a reload, which would lose typed text. Then offer the reload.
  const canTryAgain =
    router.navigated && navigation?.trigger === 'imperative' && navigation.extras.info !== secondTry;
  const openAgain = () =>
    void router.navigateByUrl(navigation!.initialUrl, { ...navigation!.extras, info: secondTry });
  offerReload(router.navigated, canTryAgain ? openAgain : undefined);
}
