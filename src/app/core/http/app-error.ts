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

/** For a failure that brings no words of its own, as a broken connection does. */
export const lostConnection = '网络异常,请稍后重试';

export interface CallStack {
  caller?: string;
  methodName?: string;
  extras?: unknown;
}

/** The one record in which every failed call, and every refusal of a service, reaches its handlers. */
export class AppError<Data = unknown> extends Error {
  callStack: CallStack = {};
  /** Logged, reported and copied by users: without the tokens that some addresses carry. */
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

  /** Key of the placeholder that stands in for a list that failed to load. */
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

  // The record is made with `new`, far from any injector, so it brings its own controllers.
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

/** The same for whatever else may have gone wrong. */
export const errorStatusOf = (error: unknown): AppError['errorStatus'] =>
  error instanceof AppError ? error.errorStatus : 'system_error';

/** The gateway has answered "no". Only these are left to the caller to tell: the HTTP chain shows all others. */
export const isBusinessError = (error: unknown): error is AppError =>
  error instanceof AppError && error.errorType === ErrorType.business;

/** The way to the sign-in tells of it, and nobody else. */
export const isExpiredLogin = (error: unknown): boolean =>
  error instanceof AppError && error.errorType === ErrorType.auth;

/** No answer has come, after a minute as a rule. */
export const isTimeout = (error: unknown): boolean =>
  error instanceof AppError && error.code === ErrorType.timeout;

/** What the user has still to be told of a failure: nothing after those that the HTTP chain shows. */
export const untoldText = (error: Error): string =>
  isChunkLoadError(error) || (error instanceof AppError && !isBusinessError(error))
    ? ''
    : error.message || '加载失败';

/**
 * Whether a request that failed may have done its work all the same, so that nobody sends it a second time before
 * looking. Only a "no" of the gateway, an expired login, a request that it could not read and code that was not there
 * to send it rule that out.
 */
export const mayHaveSucceeded = (error: unknown): boolean =>
  !isChunkLoadError(error) &&
  !isBusinessError(error) &&
  !isExpiredLogin(error) &&
  !(error instanceof AppError && error.code === ErrorCode.wrongParameter);
