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
  /** True if customer service has taken up the feedback (已受理). */
  accepted: boolean;
  createDateTime: string;
  description: string;
  pictureUrls?: string[];
  history?: unknown[];
}

/** Allows the upload of one picture to the object store. */
export interface OssPolicy {
  /** The address to which the app uploads the picture, without a slash at its end. */
  host: string;
  ossAccessKeyId: string;
  policy: string;
  signature: string;
}
