export interface FeedbackCreateRequest {
  contactName: string;
  contactTel: string;
  /** Of uploaded pictures, three at most. */
  pictureUrls: string[];
  description: string;
  deviceInfo: string;
}

export interface FeedbackSheet {
  id: string;
  /** Somebody has taken care of it. */
  accepted: boolean;
  createDateTime: string;
  description: string;
  pictureUrls?: string[];
  history?: unknown[];
}

/** Lets its holder put one picture into the object store. */
export interface OssPolicy {
  /** Address of the bucket, without a slash at its end. */
  host: string;
  ossAccessKeyId: string;
  policy: string;
  signature: string;
}
