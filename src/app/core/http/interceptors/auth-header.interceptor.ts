import type { HttpInterceptorFn } from '@angular/common/http';
import { inject } from '@angular/core';
import { from, switchMap } from 'rxjs';
import { environment } from '../../config/environment';
import type { AccountLoginResult } from '../../session/records';
import { BrowserTabSessionService } from '../../session/browser-tab-session.service';
import { completeUrl, isGatewayUrl } from '../gateway-url';

/** Part of the log service's host name. Requests to this service must not carry the session. */
const logService = 'travel-applog';

export const AuthHeaderInterceptor: HttpInterceptorFn = (request, next) => {
  if (request.url.includes(logService)) return next(request);
  const url = completeUrl(request.url);
  const mayCarrySession = url.startsWith('assets') || isGatewayUrl(url);
  return from(inject(BrowserTabSessionService).getSession()).pipe(
    switchMap(session => {
      const setHeaders = mayCarrySession ? sessionHeaders(session) : {};
      // A caller that sets `Authorization` itself sends the request as another employee. A caller that sets
      // `AccountToken` to "" wants the request to have no `AccountToken` at all.
      if (request.headers.has('Authorization')) delete setHeaders['Authorization'];
      if (request.headers.get('AccountToken') !== '') {
        return next(request.clone({ url, setHeaders }));
      }
      delete setHeaders['AccountToken'];
      const headers = request.headers.delete('AccountToken');
      return next(request.clone({ url, headers, setHeaders }));
    }),
  );
};

export function sessionHeaders(session: AccountLoginResult | undefined): Record<string, string> {
  if (!session) return {};
  return {
    ...(session.accountToken && { AccountToken: session.accountToken }),
    ...(session.employeeToken && { Authorization: `Bearer ${session.employeeToken}` }),
    movari_client_type: environment.operateSource,
    movari_client_app_version: environment.version,
  };
}
