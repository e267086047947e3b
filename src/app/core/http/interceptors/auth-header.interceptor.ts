import type { HttpEvent, HttpHandler, HttpInterceptor, HttpRequest } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Observable, from, switchMap } from 'rxjs';
import { environment } from '../../config/environment';
import type { AccountLoginResult } from '../../session/records';
import { BrowserTabSessionService } from '../../session/browser-tab-session.service';
import { completeUrl, isGatewayUrl } from '../gateway-url';

/** Part of the log service's host name. Requests to this service must not carry the session. */
const logService = 'travel-applog';

@Injectable()
export class AuthHeaderInterceptor implements HttpInterceptor {
  private readonly browserTab = inject(BrowserTabSessionService);

  intercept(request: HttpRequest<unknown>, next: HttpHandler): Observable<HttpEvent<unknown>> {
    if (request.url.includes(logService)) return next.handle(request);
    const url = completeUrl(request.url);
    const mayCarrySession = url.startsWith('assets') || isGatewayUrl(url);
    return from(this.browserTab.getSession()).pipe(
      switchMap(session => {
        const setHeaders = mayCarrySession ? sessionHeaders(session) : {};
        // A caller that sets `Authorization` itself sends the request as another employee. A caller that sets
        // `AccountToken` to "" wants the request to have no `AccountToken` at all.
        if (request.headers.has('Authorization')) delete setHeaders['Authorization'];
        if (request.headers.get('AccountToken') !== '') {
          return next.handle(request.clone({ url, setHeaders }));
        }
        delete setHeaders['AccountToken'];
        const headers = request.headers.delete('AccountToken');
        return next.handle(request.clone({ url, headers, setHeaders }));
      }),
    );
  }
}

export function sessionHeaders(session: AccountLoginResult | undefined): Record<string, string> {
  if (!session) return {};
  return {
    ...(session.accountToken && { AccountToken: session.accountToken }),
    ...(session.employeeToken && { Authorization: `Bearer ${session.employeeToken}` }),
    movari_client_type: environment.operateSource,
    movari_client_app_version: environment.version,
  };
}
