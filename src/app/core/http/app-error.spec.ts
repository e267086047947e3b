/*
 * Checks how an `AppError` describes itself, how it is shown, and how a failed request is
 * classified. The controllers' `create` methods are replaced by spies, so the tests read the
 * options of each alert and toast instead of opening one. The two tables at the end cover
 * `mayHaveSucceeded` and `failureKindOf`, which builds on it.
 */
import { AlertController, ToastController } from '@app/core/feedback/overlay-controllers';
import { FakeOverlay } from '@testing/overlays';
import { getLogger } from '../logging/logger';
import { AppError, ErrorCode, ErrorType, failureKindOf, lostConnection, mayHaveSucceeded } from './app-error';
import { BusinessErrorHandler } from './business-error-handler';

/**
 * One fake serves both controllers; `never` lets it pass as an alert and as a toast.
 */
const overlay = new FakeOverlay('toast', {}) as never;
const alerts = vi.spyOn(AlertController.prototype, 'create').mockResolvedValue(overlay);
const toasts = vi.spyOn(ToastController.prototype, 'create').mockResolvedValue(overlay);
// Forgets the recorded calls between tests but keeps the resolved values set above.
beforeEach(() => vi.clearAllMocks());

it('the text of an error leaves out its call stack', () => {
  const error = new AppError(ErrorType.business, 3, '满员');
  error.setCallStack('FillInService', 'placeOrder');
  // `JSON.stringify` leaves out undefined fields, so this text has neither `url` nor `data`.
  expect(String(error)).toBe('{"message":"满员","errorType":1000,"code":3}');
  expect(String(new AppError(ErrorType.http, 404, 'x', 1, '/a'))).toBe(
    '{"url":"/a","message":"x","errorType":1003,"code":404,"data":1}',
  );
});

it('a failed list shows "network" without a connection, otherwise "system_error"', () => {
  const status = (code: number) => new AppError(ErrorType.http, code, '').errorStatus;
  // Only the code for "offline" gives "network". Even 502 counts as a system error.
  expect([ErrorCode.offline, 502, 500, 80].map(status)).toEqual([
    'network',
    'system_error',
    'system_error',
    'system_error',
  ]);
});

it('alert and toast show the error message, or the text of the caller if there is none', async () => {
  const error = new AppError(ErrorType.business, 1, '满员');
  await error.presentAlert();
  // The error's own message beats the caller's, while the caller's empty `buttons` replace the
  // default button.
  await error.presentAlert({ message: '别的', buttons: [] });
  await new AppError(ErrorType.business, 1, '').presentToast({ message: '别的' });
  expect(alerts.mock.calls.flat()).toEqual([
    { message: '满员', buttons: ['确定'] },
    { message: '满员', buttons: [] },
  ]);
  expect(toasts).toHaveBeenCalledWith({ message: '别的', duration: 3000, position: 'middle' });
});

it('an alert escapes HTML in the message of a business error', async () => {
  const error = new AppError(ErrorType.business, 1, '<img onerror=x>');
  await error.presentAlert();
  // `handleError` opens an alert only if its toast argument is false. It calls `create` before its
  // first wait, so the result can be read at once.
  BusinessErrorHandler.handleError(error, 'a', getLogger('Test'), false, true);
  const messages = alerts.mock.calls.map(([options]) => options?.message);
  expect(messages).toEqual(Array(2).fill('&lt;img onerror=x&gt;'));
});

it('the business error handler ignores all other errors', async () => {
  const warned = vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  const handle = (error: unknown, ...how: boolean[]) =>
    BusinessErrorHandler.handleError(error, 'placeOrder', getLogger('Test'), ...how);
  handle(new AppError(ErrorType.http, 500, 'x'));
  handle(new Error('x'));
  expect(warned).not.toHaveBeenCalled();
  handle(new AppError(ErrorType.business, 3, '满员'));
  handle(new AppError(ErrorType.business, 3, '满员'), false, true);
  // With both flags off, the error is logged but not shown: three warnings, one toast and one
  // alert in total.
  handle(new AppError(ErrorType.business, 3, '满员'), false);
  expect(warned).toHaveBeenCalledTimes(3);
  expect(toasts).toHaveBeenCalledOnce();
  expect(alerts).toHaveBeenCalledExactlyOnceWith({ message: '满员' });
});

// The cautious answer is true: a failure counts as "has not succeeded" only if it is a known
// refusal, an expired login or a wrong parameter. So even a plain `Error` gives true.
it.each<[string, unknown, boolean]>([
  ['a business error has not succeeded', new AppError(ErrorType.business, 3, '满员'), false],
  ['an expired login has not succeeded', new AppError(ErrorType.auth, 1120, ''), false],
  [
    'a wrong parameter has not succeeded',
    new AppError(ErrorType.system, ErrorCode.wrongParameter, ''),
    false,
  ],
  [
    'the message that the gateway is busy may have succeeded',
    new AppError(ErrorType.system, ErrorCode.serverError, '系统繁忙'),
    true,
  ],
  [
    'a database error of the gateway may have succeeded',
    new AppError(ErrorType.system, ErrorCode.databaseError, ''),
    true,
  ],
  [
    'a refusal with code 80 has not succeeded',
    new AppError(ErrorType.system, ErrorCode.businessError, '舱位已售完'),
    false,
  ],
  ['a lost connection may have succeeded', new AppError(ErrorType.http, ErrorCode.offline, ''), true],
  ['a timeout may have succeeded', new AppError(ErrorType.http, ErrorType.timeout, ''), true],
  ['an unreadable response may have succeeded', new AppError(ErrorType.unknown, ErrorCode.empty, ''), true],
  ['any other error may have succeeded', new Error('x'), true],
])('a request that fails with %s', (_name, error, expected) => {
  expect(mayHaveSucceeded(error)).toBe(expected);
});

const { system, http, business, unknown, auth } = ErrorType;
/**
 * The flag is set after construction and is checked first. Without it, the same "offline" error
 * would count as "lost", as the row "no connection" shows.
 */
const unsent = Object.assign(new AppError(http, ErrorCode.offline, '没有网络'), { isUnsent: true });
// The text `lostConnection` counts as no message, so code 99 is a "fault" with its own text and
// "lost" with this one. Time-outs, a missing connection and unreadable responses are "lost"
// whatever their text, because it doesn't explain what the gateway did.
it.each([
  ['a fault of the gateway with a message', 'fault', new AppError(system, 99, '授信额度不足')],
  ['a fault of the gateway without a message', 'lost', new AppError(system, 99, lostConnection)],
  ['an HTTP error with a message', 'fault', new AppError(http, 500, '授信额度不足')],
  ['an HTTP error without a message', 'lost', new AppError(http, 500, lostConnection)],
  ['no connection', 'lost', new AppError(http, ErrorCode.offline, '客户端网络错误,请检查网络设置! ')],
  ['no network before and after it', 'unsent', unsent],
  ['a time-out', 'lost', new AppError(http, ErrorType.timeout, '请求超时')],
  ['an unreadable response', 'lost', new AppError(unknown, ErrorCode.empty, '服务器响应异常，请稍后重试')],
  ['a business error without a message', 'refused', new AppError(business, 3, '')],
  ['a refusal with code 80 without a message', 'refused', new AppError(system, 80, '')],
  ['an expired login', 'expired', new AppError(auth, 1120, '')],
])('after %s, a request counts as %s', (_name, expected, error) => {
  expect(failureKindOf(error)).toBe(expected);
});
