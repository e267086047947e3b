/*
 * Runs one local HTTP server that answers the app's API calls, lets tests control the responses,
 * and delivers the files of the app. `start` opens the port and `createServer` registers the
 * routes, whose order decides which one gets a request. API calls go to `answer`, which finds the
 * caller's `ServerState`, logs the call, and uses a prepared plan or else a handler from `areas`.
 * Errors from handlers come back as codes in an envelope with HTTP status 200, so clients must
 * read `code` too.
 */
import { readFile } from 'node:fs/promises';
import { basename, extname, join, normalize } from 'node:path';
import { serve } from '@hono/node-server';
import { Hono } from 'hono';
import type { Context } from 'hono';
import { absentAsNull, isDefault } from './absent-fields.ts';
import { RawAnswer, Refusal } from './area.ts';
import type { Area, Call, Handler } from './area.ts';
import { documentPicture } from './int-flight/document-pictures.ts';
import { families } from './families.ts';
import { learnDefaults, withDefaults } from './field-defaults.ts';
import { areas } from './areas.ts';
import { withNumbers, withTexts } from './numbered-ids.ts';
import { objectStore } from './object-store.ts';
import { isForeign } from './own-pages.ts';
import { isKnownToken } from './session.ts';
import { ServerState } from './server-state.ts';
import type { Plan } from './server-state.ts';

/**
 * Entries are never removed, so the data of a state last until the process ends, and servers
 * started in the same process share them.
 */
const serverStates = new Map<string, ServerState>();

function serverStateOf(context: Context): ServerState {
  // The cookie header `a=1; gateway-world=t7` gives the state t7; without such a cookie, the
  // client gets the shared state. The start of the pattern demands the full cookie name, so
  // `my-gateway-world=x` does not match.
  const name = /(?:^|;\s*)gateway-world=([^;]*)/.exec(context.req.header('cookie') ?? '')?.[1] ?? '';
  let serverState = serverStates.get(name);
  if (!serverState) serverStates.set(name, (serverState = new ServerState()));
  return serverState;
}

/**
 * Merges the handlers of one kind from all areas into a map from path to handler. If two areas
 * have the same path, the later one in `areas` wins silently.
 */
const collect = (kind: keyof Area): Map<string, Handler> =>
  new Map(areas.flatMap(area => Object.entries(area[kind] ?? {})));
const open = collect('open');
const signedIn = collect('signedIn');

/**
 * The environment variable `ABSENT_FIELDS` sets what responses contain for a field without a value:
 * - not set or empty: the field is left out.
 * - "null": the field is null. Fields that are `false`, `0`, `""` or `[]` become null, too, except a few in
 *   absent-fields.ts.
 * - "defaults": the field is `0`, `""`, `[]` or the like, as fits its type.
 */
const absentFields = process.env['ABSENT_FIELDS'];

function withAbsentFields(data: unknown, path: string): unknown {
  if (absentFields === 'defaults') return withDefaults(data, path);
  if (absentFields === 'null') return isDefault(data) ? null : absentAsNull(data);
  return data;
}

const envelope = (code: number, message: string, data?: unknown, path = '') => ({
  code,
  message,
  data: withAbsentFields(data, path),
});

/**
 * Uses up one call of the oldest plan whose `path` occurs anywhere in the request path. With
 * `times` 2, the first call leaves 1 and the plan stays; the second leaves 0 and removes it.
 * `isUsed` keeps a plan with calls left from being listed as unused.
 */
function takePlan(serverState: ServerState, path: string): Plan | undefined {
  const index = serverState.plans.findIndex(plan => path.includes(plan.path));
  if (index < 0) return undefined;
  const plan = serverState.plans[index];
  plan.isUsed = true;
  plan.times = (plan.times ?? 1) - 1;
  if (plan.times <= 0) serverState.plans.splice(index, 1);
  return plan;
}

async function answer(context: Context): Promise<Response> {
  const serverState = serverStateOf(context);
  const path = context.req.path;
  const text = await context.req.text();
  let body: Call['body'];
  try {
    body = text ? JSON.parse(text) : {};
  } catch {
    return context.json(envelope(98, '请求格式错误'));
  }
  if (serverState.hasNumberedIds) body = withTexts(body) as Call['body'];
  const query = context.req.query();
  // Logged before the plans and the session check, so planned and refused calls appear as well. A
  // body that is not JSON has returned earlier and does not.
  serverState.log.push({ path, query, body, headers: context.req.header() });
  if (serverState.log.length > 2000) serverState.log.shift();

  // A plan goes before the session check and the handler, and works even for unknown paths. One
  // with only a `delay` waits and then continues to the real handler; otherwise `status` wins over
  // `text`, and `text` over `envelope`.
  const plan = takePlan(serverState, path);
  if (plan?.delay) await new Promise(done => setTimeout(done, plan.delay));
  if (plan?.status) return context.json({ status: plan.status, message: '服务暂不可用' }, plan.status as 500);
  if (plan?.text !== undefined) return context.text(plan.text);
  if (plan?.envelope) return context.json(plan.envelope);

  const employeeToken = (context.req.header('authorization') ?? '').replace(/^Bearer /, '');
  const accountToken = context.req.header('accounttoken') ?? '';
  const handler = open.get(path) ?? signedIn.get(path);
  if (!handler) {
    console.error(`gateway: no such call: ${context.req.method} ${path}`);
    return context.json({ status: 404, message: `未知接口 ${path}` }, 404);
  }
  // A path in `open` needs no token, even if `signedIn` has it too.
  if (!open.has(path) && !isKnownToken(serverState, employeeToken))
    return context.json(envelope(1120, '登录失效'));
  const { origin } = new URL(context.req.url);
  try {
    const data = await handler({ serverState, body, query, employeeToken, accountToken, origin });
    // Comes before `envelope`, which calls `withDefaults` for the same path.
    if (absentFields === 'defaults') learnDefaults(data, path);
    return data instanceof RawAnswer
      ? context.body(data.body, 200, {
          'content-type': data.type,
          'cache-control': data.isCacheable ? 'max-age=86400' : 'no-store',
        })
      : context.json(envelope(0, 'success', serverState.hasNumberedIds ? withNumbers(data) : data, path));
  } catch (error) {
    // A `Refusal` carries its own code and message to the client. Other errors are logged here,
    // and the client sees only the general code 99.
    if (error instanceof Refusal) return context.json(envelope(error.code, error.message, error.data));
    console.error(`gateway: ${path} failed:`, error);
    return context.json(envelope(99, '系统繁忙,请稍后再试'));
  }
}

const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.woff2': 'font/woff2',
};

function createServer(folder: string): Hono {
  const app = new Hono();
  // The picture storage stands in for an external service, which pages of all sites may use. All other
  // requests must come from pages of this machine.
  app.route('/', objectStore);
  // Hono runs handlers in the order of registration, so this check covers the routes below it but
  // not `objectStore` above.
  app.use((context, next) =>
    isForeign(context.req.raw)
      ? Promise.resolve(context.text('Only for pages of this machine', 403))
      : next(),
  );
  // For tests: `plan` prepares the response for the next call of a path, `unused-plans` lists the paths of
  // prepared responses that no call has got, `numbered-ids` makes all responses contain ids as numbers, and `log`
  // lists the calls so far.
  app.post('/__gateway/plan', async context => {
    serverStateOf(context).plans.push(await context.req.json());
    return context.json({});
  });
  app.get('/__gateway/unused-plans', context => {
    const unused = serverStateOf(context).plans.filter(plan => !plan.isUsed && !plan.mayStayUnused);
    return context.json(unused.map(plan => plan.path));
  });
  app.post('/__gateway/numbered-ids', context => {
    serverStateOf(context).hasNumberedIds = true;
    return context.json({});
  });
  app.get('/__gateway/log', context => context.json(serverStateOf(context).log));
  // The control routes above are registered first and respond themselves, so calls to them are not
  // logged and use up no plan.
  for (const family of ['__gateway', ...families]) {
    app.all(`/${family}/*`, answer);
  }
  app.get('/assets/airline/32/:file', async context => {
    const sign = join(import.meta.dirname, 'flight/airline-signs', basename(context.req.param('file')));
    const file = await readFile(sign).catch(() => undefined);
    return file ? context.body(file, 200, { 'content-type': 'image/png' }) : context.text('Not found', 404);
  });
  app.get('/docs/:file', context =>
    context.body(documentPicture(context.req.param('file')), 200, { 'content-type': 'image/svg+xml' }),
  );
  app.get('/manual/:file', context =>
    context.text(`${context.req.param('file').replace(/\.pdf$/, '')}\n\n演示环境不提供文件正文。`),
  );
  // An empty page of the app's origin, on which tests can fill the browser's storage before the app starts.
  app.get('/blank', context => context.html('<link rel="icon" href="data:,">'));
  // Must stay the last route, because it matches any GET path.
  app.get('*', async context => {
    const path = context.req.path === '/' ? '/index.html' : decodeURIComponent(context.req.path);
    try {
      const file = await readFile(join(folder, normalize(path)));
      // Scripts and styles with an eight-character suffix, such as `/main-ABCD1234.js`, may be
      // cached for a year, so changed content needs a new name. Browsers check other files,
      // index.html among them, again before each use.
      return context.body(file, 200, {
        'content-type': types[extname(path)] ?? 'application/octet-stream',
        'cache-control': /^\/\w+-[\w-]{8}\.(js|css)$/.test(path) ? 'max-age=31536000, immutable' : 'no-cache',
      });
    } catch {
      return context.text('Not found', 404);
    }
  });
  return app;
}

export function start(folder: string, port: number): Promise<{ address: string; stop: () => void }> {
  return new Promise((done, failed) => {
    // With port 0 the system chooses a free port, and `info.port` tells which one.
    const server = serve({ fetch: createServer(folder).fetch, hostname: '127.0.0.1', port }, info =>
      done({ address: `http://127.0.0.1:${info.port}`, stop: () => void server.close() }),
    );
    // Turns a failure to listen, such as a port already in use, into a rejection. Once `done` has
    // run, it no longer affects the promise.
    server.on('error', failed);
  });
}
