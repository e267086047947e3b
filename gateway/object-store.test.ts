/*
 * Tests the simulated object store by requesting upload policies from its gateway handler and
 * posting forms straight to `objectStore`, without a running server.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { OssPolicy } from '../src/app/mine/feedback/records.ts';
import type { Call } from './area.ts';
import { objectStore, objectStoreArea } from './object-store.ts';

const newPolicy = () =>
  objectStoreArea.signedIn!['/front/v1/oss/getOssPolicy']({
    origin: 'http://127.0.0.1:8100',
  } as Call) as OssPolicy;

function upload({ host, ossAccessKeyId, policy, signature }: OssPolicy, type = 'image/png') {
  const form = new FormData();
  form.append('key', 'app/1.png');
  form.append('OSSAccessKeyId', ossAccessKeyId);
  form.append('policy', policy);
  form.append('Signature', signature);
  form.append('success_action_status', '200');
  form.append('file', new File(['picture'], 'a.png', { type }));
  return objectStore.request(host, { method: 'POST', body: form });
}

test('a policy allows one upload, and the picture is public', async () => {
  const policy = newPolicy();
  assert.ok(policy.host.startsWith('http://localhost:8100/'));
  // A wrong signature must not use up the policy, because the next upload succeeds with the same
  // one.
  assert.equal((await upload({ ...policy, signature: 'other' })).status, 403);
  assert.equal((await upload(policy)).status, 200);
  assert.equal(await (await objectStore.request(`${policy.host}/app/1.png`)).text(), 'picture');
  assert.equal((await upload(policy)).status, 403);
});

test('HTML and SVG files are refused, because they can contain scripts', async () => {
  // Each type gets a fresh policy, so the 403 cannot come from a policy that was already used.
  for (const type of ['text/html', 'image/svg+xml'])
    assert.equal((await upload(newPolicy(), type)).status, 403);
});
