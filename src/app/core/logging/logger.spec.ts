/*
 * Logs a document number in an object and in nested JSON, then searches the console's arguments
 * and the request's body for it.
 */
import { configureLogging, getLogger } from './logger';

it('masks document numbers in the console and in the remote log', () => {
  const sent = vi.fn(async (_url: string, _request: { body: string }) => new Response());
  vi.stubGlobal('fetch', sent);
  const shown = vi.spyOn(console, 'warn').mockReturnValue();
  configureLogging({
    logLevels: [{ loggerName: 'root', logLevel: 'WARN' }],
    browserConsoleAppender: { threshold: 'WARN' },
    ajaxAppender: { url: '/log', threshold: 'WARN' },
  });
  const body = { name: '林', docs: [{ docNo: '110101199001010023' }] };
  // JSON inside JSON puts backslashes before the quotes around `docNo`, and the mask has to find
  // the number there, too.
  getLogger('Test').warn('a', body, JSON.stringify({ text: JSON.stringify(body) }));
  const log = JSON.stringify(shown.mock.calls) + sent.mock.calls[0][1].body;
  expect(log).toContain('**0023');
  expect(log).not.toContain('1101011990');
  vi.unstubAllGlobals();
});
