import { createHmac, randomUUID } from 'node:crypto';
import { Hono } from 'hono';
import { cors } from 'hono/cors';
import type { OssPolicy } from '../src/app/mine/feedback/records.ts';
import type { Area } from './area.ts';

/**
 * This file replaces an external storage service for pictures, which has its own origin and doesn't know the
 * gateway's sessions.
 */
const path = '/object-store';
const accessKeyId = 'demo-access-key';
const secret = randomUUID();
/** Unused permissions to upload a picture. Each is valid for one upload. */
const policies = new Set<string>();
const pictures = new Map<string, File>();
const largest = 10_000_000;

const sign = (policy: string): string => createHmac('sha1', secret).update(policy).digest('base64');

/**
 * The URL of the picture storage, which must have another origin than the gateway, as the real one has.
 * "localhost" and "127.0.0.1" are the same machine, but different origins for a browser.
 */
function storeAddress(origin: string): string {
  const address = new URL(origin);
  address.hostname = address.hostname === 'localhost' ? '127.0.0.1' : 'localhost';
  return address.origin + path;
}

function newPolicy(origin: string): OssPolicy {
  const conditions = [['starts-with', '$key', 'app/'], { id: randomUUID() }];
  const expiration = new Date(Date.now() + 600_000).toISOString();
  const policy = Buffer.from(JSON.stringify({ expiration, conditions })).toString('base64');
  policies.add(policy);
  return { host: storeAddress(origin), ossAccessKeyId: accessKeyId, policy, signature: sign(policy) };
}

export const objectStoreArea: Area = {
  signedIn: { '/front/v1/oss/getOssPolicy': ({ origin }) => newPolicy(origin) },
};

const order = ['key', 'OSSAccessKeyId', 'policy', 'Signature', 'success_action_status', 'file'];

/** Returns the error code of an invalid upload, or undefined if the upload is valid. */
function faultOf(form: FormData): string | undefined {
  const file = form.get('file');
  const policy = String(form.get('policy'));
  if ([...form.keys()].join() !== order.join()) return 'MalformedPOSTRequest';
  if (form.get('OSSAccessKeyId') !== accessKeyId) return 'InvalidAccessKeyId';
  if (form.get('Signature') !== sign(policy)) return 'SignatureDoesNotMatch';
  if (!policies.has(policy) || !/^app\/[\w-]+\.\w+$/.test(String(form.get('key')))) return 'AccessDenied';
  if (!(file instanceof File) || !/^image\/(?!svg)/.test(file.type)) return 'InvalidArgument';
  return file.size > largest ? 'EntityTooLarge' : undefined;
}

export const objectStore = new Hono()
  .basePath(path)
  .use(cors())
  .post('/', async context => {
    const form = await context.req.formData();
    const fault = faultOf(form);
    if (fault) return context.body(`<Error><Code>${fault}</Code></Error>`, 403);
    policies.delete(String(form.get('policy')));
    pictures.set(String(form.get('key')), form.get('file') as File);
    return context.body('', Number(form.get('success_action_status')) as 200);
  })
  .get('/app/:name', context => {
    const file = pictures.get(`app/${context.req.param('name')}`);
    if (!file) return context.text('', 404);
    const headers = { 'content-type': file.type, 'x-content-type-options': 'nosniff' };
    return new Response(file, { headers });
  });
