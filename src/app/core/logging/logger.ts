/*
 * Filters log entries by level and writes them to the browser console and to a remote address. A
 * logger holds only its name and passes its calls to `write`, which reads the shared `config` and
 * `layoutFields` at that moment. Loggers created before `configureLogging` therefore follow the
 * new settings, too. Until it is called, warnings and errors go to the console, and nothing is
 * sent.
 */
import { maskDocNosIn } from './mask-doc-no';

export type LogLevel = 'DEBUG' | 'INFO' | 'WARN' | 'ERROR' | 'OFF';

export interface LoggingConfig {
  /** The level of "root" applies to all loggers without an entry of their own. */
  logLevels: { loggerName: string; logLevel: LogLevel }[];
  browserConsoleAppender: { threshold: LogLevel };
  ajaxAppender: { url: string; threshold: LogLevel };
}

export interface Logger {
  debug(...parts: unknown[]): void;
  info(...parts: unknown[]): void;
  warn(...parts: unknown[]): void;
  error(...parts: unknown[]): void;
}

const order: Record<LogLevel, number> = { DEBUG: 0, INFO: 1, WARN: 2, ERROR: 3, OFF: 4 };
/**
 * With the threshold WARN (2), ERROR (3) passes and INFO (1) doesn't.
 */
const reaches = (level: LogLevel, threshold: LogLevel): boolean =>
  threshold !== 'OFF' && order[level] >= order[threshold];

let config: LoggingConfig = {
  logLevels: [{ loggerName: 'root', logLevel: 'WARN' }],
  browserConsoleAppender: { threshold: 'WARN' },
  ajaxAppender: { url: '', threshold: 'OFF' },
};
const layoutFields: Record<string, unknown> = {};

export function configureLogging(next: LoggingConfig): void {
  config = next;
}

/** Sets fields for each entry of the remote log, such as the phone's model. */
export function setLogFields(fields: Record<string, unknown>): void {
  // Fields from earlier calls stay, unless the new ones have the same name.
  Object.assign(layoutFields, fields);
}

export const asText = (part: unknown): string => {
  if (typeof part === 'string') return part;
  // The fields of an `Error` aren't enumerable, so JSON would show just `{}`.
  if (part instanceof Error) return `${part.name}: ${part.message}`;
  try {
    // `JSON.stringify` returns undefined for a function or undefined, and throws for circular
    // objects. Both cases end in `String`.
    return JSON.stringify(part) ?? String(part);
  } catch {
    return String(part);
  }
};

/** Hides the numbers of passports and identity cards, which no log may contain. */
function masked(part: unknown): unknown {
  if (typeof part === 'string') return maskDocNosIn(part);
  if (typeof part !== 'object' || part instanceof Error) return part;
  const text = asText(part);
  const safe = maskDocNosIn(text);
  // The console gets a copy parsed from the masked text, so the caller's object keeps its numbers.
  // If there is nothing to mask, the object itself is passed on.
  return safe === text ? part : JSON.parse(safe);
}

function write(name: string, level: Exclude<LogLevel, 'OFF'>, parts: unknown[]): void {
  const levels = config.logLevels;
  // A logger's own entry wins over "root", even if it lets more through. The entry then still has
  // to reach the threshold of each output.
  const own = levels.find(entry => entry.loggerName === name) ?? levels.find(e => e.loggerName === 'root');
  if (!reaches(level, own?.logLevel ?? 'WARN')) return;
  if (reaches(level, config.browserConsoleAppender.threshold)) {
    console[level.toLowerCase() as 'debug' | 'info' | 'warn' | 'error'](`[${name}]`, ...parts.map(masked));
  }
  if (config.ajaxAppender.url && reaches(level, config.ajaxAppender.threshold)) {
    const line = { ...layoutFields, logger: name, level, timestamp: Date.now() };
    // Without a connection, the entry is dropped: logging must never cause an error.
    void fetch(config.ajaxAppender.url, {
      method: 'POST',
      keepalive: true,
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify([{ ...line, message: maskDocNosIn(parts.map(asText).join(' ')) }]),
    }).catch(() => undefined);
  }
}

export const getLogger = (name: string): Logger => ({
  debug: (...parts) => write(name, 'DEBUG', parts),
  info: (...parts) => write(name, 'INFO', parts),
  warn: (...parts) => write(name, 'WARN', parts),
  error: (...parts) => write(name, 'ERROR', parts),
});
