import { inject } from '@angular/core';
import { NavigationError, Router } from '@angular/router';
import { AlertService } from '../feedback/alert.service';
import { ToastService } from '../feedback/toast.service';
import { getLogger } from '../logging/logger';
import { GoHomeService } from '../navigation/go-home.service';
import { errorReport } from '../reporting/error-report';

/** The framework's number for an address that no route matches. */
const noSuchRoute = 4002;

/** A page that cannot be opened: its code did not arrive, or its address leads nowhere. */
export function handleNavigationError({ error, url }: NavigationError): void {
  const alert = inject(AlertService);
  const goHome = inject(GoHomeService);
  const toast = inject(ToastService);
  const { navigated } = inject(Router);
  getLogger('Navigation').warn(url, error);
  errorReport.captureException(error, { url });
  if (error?.code === noSuchRoute) {
    if (!navigated) goHome.goToMainTab();
    return;
  }
  const reload = () => {
    if (navigator.onLine) return location.reload();
    // Without a network the browser would put a page of its own in place of the app.
    void toast.show({ message: '请检查网络' });
    return false;
  };
  const options = {
    title: '页面加载失败',
    message: '请检查网络后重试',
    okText: '重新加载',
    okCallback: reload,
  };
  void alert.showCustomMessageAlert({ ...options, isSingleButton: !navigated, backdropDismiss: navigated });
}
