/*
 * Gathers the gateway's object store requests in fields, built once from paths under one base.
 * OssUploadService calls `getOssPolicy` before an upload, because the answer holds the host and
 * the signed fields of its form.
 */
import { Injectable } from '@angular/core';
import { endpoint, endpointWith } from '@app/core/http/endpoint';
import type { OssPolicy } from './records';

const base = '/front/v1/oss/';

@Injectable({ providedIn: 'root' })
export class OssHttpService {
  readonly getOssPolicy = endpoint<OssPolicy>(`${base}getOssPolicy`);

  // Not used by the app, but offered by the gateway:
  readonly getCredential = endpoint(`${base}getCredential`);
  readonly getFileBase64 = endpointWith(`${base}getFileBase64?fileUrl=`);
  readonly getFileDownloadUrl = endpointWith(`${base}getFileDownloadUrl?fileKey=`);
  readonly getFileUploadUrl = endpoint(`${base}getFileUploadUrl`);
}
