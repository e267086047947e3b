import { inject } from '@angular/core';
import { NavigationError, Router } from '@angular/router';
import { offerReload } from '../feedback/reload-offer';
import { getLogger } from '../logging/logger';
import { GoHomeService } from '../navigation/go-home.service';
import { errorReport } from '../reporting/error-report';

/** The framework's number for an address that no route matches. */
const noSuchRoute = 4002;

/** Marks a navigation that has failed once. */
const secondTry = 'secondTry';

/** A page that cannot be opened: its code did not arrive, or its address leads nowhere. */
export function handleNavigationError({ error, url }: NavigationError): void {
  const goHome = inject(GoHomeService);
  const router = inject(Router);
  const navigation = router.currentNavigation();
  getLogger('Navigation').warn(url, error);
  errorReport.captureException(error, { url });
  if (error?.code === noSuchRoute) {
    if (!router.navigated) goHome.goToMainTab();
    return;
  }
  // What was typed into the page in view stays. A step through the history is no new page to open.
  const canTryAgain =
    router.navigated && navigation?.trigger === 'imperative' && navigation.extras.info !== secondTry;
  const openAgain = () =>
    void router.navigateByUrl(navigation!.initialUrl, { ...navigation!.extras, info: secondTry });
  offerReload(router.navigated, canTryAgain ? openAgain : undefined);
}
