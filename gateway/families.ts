/** First path segments of the gateway's calls. All other addresses belong to the app. */
export const families = [
  'front',
  'v1',
  'basic-resource',
  'domestic-hotel-resource',
  'order-service',
  'wechat-service',
];
