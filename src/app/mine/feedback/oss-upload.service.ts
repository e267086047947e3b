import { HttpClient, type HttpContext } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Observable, catchError, map, switchMap, throwError } from 'rxjs';
import { getLogger } from '@app/core/logging/logger';
import { OssHttpService } from './oss-http.service';
import type { OssPolicy } from './records';

/**
 * Whether the file is a picture, but not an SVG: these may contain scripts, which would run under the
 * company's address.
 */
export const isPicture = ({ type }: File): boolean => /^image\/(?!svg)./i.test(type);

/** Uploads pictures to the object store, which is not part of the gateway. */
@Injectable({ providedIn: 'root' })
export class OssUploadService {
  private readonly http = inject(HttpClient);
  private readonly oss = inject(OssHttpService);
  private readonly logger = getLogger('OssUploadService');

  /** Emits the public address of the picture. */
  uploadFile(file: File, name?: string, context?: HttpContext): Observable<string> {
    return this.oss.getOssPolicy(undefined, undefined, { context }).pipe(
      catchError((error: unknown) => {
        this.logger.debug('uploadFile', error);
        return throwError(() => error);
      }),
      switchMap(policy => this.ossUpload(policy, file, name, context)),
    );
  }

  /** Uploads a file to the object store, the server that keeps the pictures. */
  ossUpload(
    { host, ossAccessKeyId, policy, signature }: OssPolicy,
    file: File,
    name?: string,
    context?: HttpContext,
  ): Observable<string> {
    // The file extension: "png" for the type "image/png". Types such as "image/vnd.ms-photo" have characters
    // that don't belong in an address.
    const extension = file.type.split('/')[1].replace(/[^a-z\d]/gi, '');
    const key = `app/${name || Date.now()}.${extension}`;
    const form = new FormData();
    form.append('key', key);
    form.append('OSSAccessKeyId', ossAccessKeyId);
    form.append('policy', policy);
    form.append('Signature', signature);
    form.append('success_action_status', '200');
    // The file must be the last field: the server that stores the pictures ignores all fields after it.
    form.append('file', file);
    const headers = { 'Access-Control-Allow-Origin': '*' };
    return this.http
      .post(host, form, { headers, context, responseType: 'text' })
      .pipe(map(() => `${host}/${key}`));
  }
}
