/** How the addresses of the gateway's calls start; everything else belongs to the app. */
export const families = [
  'front',
  'v1',
  'basic-resource',
  'domestic-hotel-resource',
  'order-service',
  'wechat-service',
];
