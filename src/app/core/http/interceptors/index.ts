import type { HttpInterceptorFn } from '@angular/common/http';
import { inject } from '@angular/core';
import { AuthCodeInterceptor } from './auth-code.interceptor';
import { AuthHeaderInterceptor } from './auth-header.interceptor';
import { BusinessResponseInterceptor } from './business-response.interceptor';
import { ErrorPopupInterceptor } from './error-popup.interceptor';
import { HttpErrorInterceptor } from './http-error.interceptor';
import { LostConnectionInterceptor } from './lost-connection.interceptor';
import { SilentLoadInterceptor } from './silent-load.interceptor';
import { TimeoutInterceptor } from './timeout.interceptor';

/** Requests pass the interceptors in this order, responses in the reverse one. */
export const httpInterceptors: HttpInterceptorFn[] = [
  SilentLoadInterceptor,
  AuthHeaderInterceptor,
  (request, next) => inject(ErrorPopupInterceptor).intercept(request, next),
  BusinessResponseInterceptor,
  (request, next) => inject(LostConnectionInterceptor).intercept(request, next),
  HttpErrorInterceptor,
  AuthCodeInterceptor,
  TimeoutInterceptor,
];
