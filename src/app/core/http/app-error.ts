import { AlertController, ToastController } from '@app/core/feedback/overlay-controllers';
import type { AlertOptions, ToastOptions } from '@ionic/angular';
import { escapeHtml } from '../feedback/escape-html';
import { isChunkLoadError } from '../feedback/chunk-load-error';
import { scrub } from '../reporting/scrubber';

export enum ErrorType {
  business = 1000,
  system = 1001,
  auth = 1002,
  http = 1003,
  timeout = 10005,
  unknown = 10006,
}

export enum ErrorCode {
  normal = 0,
  businessError = 80,
  wrongParameter = 98,
  databaseError = 97,
  serverError = 99,
  badRequest = 400,
  noAuth = 401,
  notFound = 404,
  serverNoResponse = 500,
  serverCrash = 502,
  timeout = 800,
  offline = 900,
  unknown = 901,
  empty = 902,
}

/** Message for a failure without a text of its own, such as a lost connection. */
export const lostConnection = '网络异常，请稍后重试';

/** Message for a refusal of the gateway without a text of its own. */
export const refusedRequest = '请求失败，请稍后重试';

export interface CallStack {
  caller?: string;
  methodName?: string;
  extras?: unknown;
}

/** Every failed request reaches its caller as an `AppError`, also a business error of the gateway. */
export class AppError<Data = unknown> extends Error {
  callStack: CallStack = {};
  /** True if the phone had no network before and after the request: the gateway never got it. */
  isUnsent = false;
  /** True if the connection failed before a response came, although the phone had a network. */
  isCutOff = false;
  /** URL of the request, without tokens: it is logged, reported and copied by users. */
  readonly url?: string;

  constructor(
    readonly errorType: ErrorType,
    readonly code: number,
    message: string,
    readonly data?: Data,
    url?: string,
  ) {
    super(message);
    this.url = scrub(url);
    this.name = 'AppError';
  }

  /** Name of the placeholder that replaces a list that failed to load. */
  get errorStatus(): 'network' | 'system_error' {
    return this.code === ErrorCode.offline ? 'network' : 'system_error';
  }

  override toString(): string {
    const { url, message, errorType, code, data } = this;
    return JSON.stringify({ url, message, errorType, code, data });
  }

  setCallStack(caller: string, methodName: string, extras?: unknown): void {
    this.callStack = { caller, methodName, extras };
  }

  // An `AppError` is created with `new`, without an injector, so it creates its own controllers.
  async presentAlert(options: AlertOptions = {}): Promise<void> {
    if (isExpiredLogin(this)) return;
    const message = escapeHtml(this.message) || options.message || '';
    const alert = await new AlertController().create({ buttons: ['确定'], ...options, message });
    await alert.present();
  }

  async presentToast(options: ToastOptions = {}): Promise<void> {
    if (isExpiredLogin(this)) return;
    const message = this.message || options.message;
    const toast = await new ToastController().create({
      duration: 3000,
      position: 'middle',
      ...options,
      message,
    });
    void toast.present();
  }
}

/** Returns the name of the placeholder that a page shows if its list failed to load. */
export const errorStatusOf = (error: unknown): AppError['errorStatus'] =>
  error instanceof AppError ? error.errorStatus : 'system_error';

/**
 * True if the gateway returned a business error. The caller has to show it; the HTTP interceptors show all
 * other errors.
 */
export const isBusinessError = (error: unknown): error is AppError =>
  error instanceof AppError && error.errorType === ErrorType.business;

/**
 * True if the gateway has refused the request, so that it has certainly done nothing. That is a business error, or
 * one with code 80, whose message the HTTP interceptors show.
 */
export const isRefusal = (error: unknown): error is AppError =>
  isBusinessError(error) || (error instanceof AppError && error.code === ErrorCode.businessError);

/** True if the session has expired. The sign-in page opens with a message, so callers show nothing. */
export const isExpiredLogin = (error: unknown): boolean =>
  error instanceof AppError && error.errorType === ErrorType.auth;

/** True if the gateway did not respond in time, by default within a minute. */
export const isTimeout = (error: unknown): boolean =>
  error instanceof AppError && error.code === ErrorType.timeout;

/** Message that the caller still has to show. Empty if the user has already seen the failure. */
export const unshownErrorText = (error: Error): string =>
  isChunkLoadError(error) || (error instanceof AppError && !isBusinessError(error))
    ? ''
    : error.message || '加载失败';

/**
 * Whether the gateway may have processed a failed request. The caller then has to check before it sends the
 * request again. Also true if the request was never sent because the phone had no network: check `isUnsent`
 * first. False only if the gateway has refused the request, or if the app couldn't send it because a file of
 * its own code didn't load.
 */
export const mayHaveSucceeded = (error: unknown): boolean =>
  !isChunkLoadError(error) &&
  !isRefusal(error) &&
  !isExpiredLogin(error) &&
  !(error instanceof AppError && error.code === ErrorCode.wrongParameter);

/** True if the request never left the phone, since that had no network. The user can simply try again. */
export const isUnsent = (error: unknown): boolean => error instanceof AppError && error.isUnsent;

/**
 * Whether the gateway may have saved the data of a failed request. The form then has to look for them before it
 * creates them again. False if the request never left the phone.
 */
export const mayBeSaved = (error: unknown): boolean => mayHaveSucceeded(error) && !isUnsent(error);

/**
 * How a request has failed.
 * - "unsent", "refused", "expired": the gateway has certainly not processed it, see `isUnsent`,
 *   `mayHaveSucceeded` and `isExpiredLogin`.
 * - "fault": the gateway may have processed it, but returned an error with a message.
 * - "lost": the gateway may have processed it, and no response says whether it has, or why not.
 */
export type FailureKind = 'unsent' | 'refused' | 'expired' | 'fault' | 'lost';

export function failureKindOf(error: unknown): FailureKind {
  if (isUnsent(error)) return 'unsent';
  if (isExpiredLogin(error)) return 'expired';
  if (!mayHaveSucceeded(error)) return 'refused';
  return hasReason(error) ? 'fault' : 'lost';
}

function hasReason(error: unknown): boolean {
  if (!(error instanceof AppError) || !error.message || error.message === lostConnection) return false;
  const isHttpError = error.errorType === ErrorType.http;
  const hasResponse = isHttpError && error.code !== ErrorCode.offline && !isTimeout(error);
  return error.errorType === ErrorType.system || hasResponse;
}
