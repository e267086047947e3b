import { inject } from '@angular/core';
import { NavigationError, Router } from '@angular/router';
import { AlertService } from '../feedback/alert.service';
import { getLogger } from '../logging/logger';
import { GoHomeService } from '../navigation/go-home.service';
import { errorReport } from '../reporting/error-report';

/** The framework's number for an address that no route matches. */
const noSuchRoute = 4002;

/** A page that cannot be opened: its code did not arrive, or its address leads nowhere. */
export function handleNavigationError({ error, url }: NavigationError): void {
  const alert = inject(AlertService);
  const goHome = inject(GoHomeService);
  const { navigated } = inject(Router);
  getLogger('Navigation').warn(url, error);
  errorReport.captureException(error, { url });
  if (error?.code === noSuchRoute) {
    if (!navigated) goHome.goToMainTab();
    return;
  }
  const reload = () => location.reload();
  const options = {
    title: '页面加载失败',
    message: '请检查网络后重试',
    okText: '重新加载',
    okCallback: reload,
  };
  void alert.showCustomMessageAlert({ ...options, isSingleButton: !navigated, backdropDismiss: navigated });
}
