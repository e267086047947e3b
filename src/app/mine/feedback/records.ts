export interface FeedbackCreateRequest {
  contactName: string;
  contactTel: string;
  /** The addresses of uploaded pictures, three at most. */
  pictureUrls: string[];
  description: string;
  deviceInfo: string;
}

export interface FeedbackSheet {
  id: string;
  /** Whether the company has dealt with the feedback. */
  accepted: boolean;
  createDateTime: string;
  description: string;
  pictureUrls?: string[];
  history?: unknown[];
}

/** Allows the upload of one picture to the object store. */
export interface OssPolicy {
  /** The address of the bucket, without a slash at its end. */
  host: string;
  ossAccessKeyId: string;
  policy: string;
  signature: string;
}
