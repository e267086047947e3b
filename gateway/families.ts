/** First path segments of the gateway's calls. All other URLs belong to the app. */
export const families = [
  'front',
  'v1',
  'basic-resource',
  'domestic-hotel-resource',
  'order-service',
  'wechat-service',
];
