// Examples (travel.example): WeChat gives you these ids when you register the apps.
/** WeChat's id of this web app. */
export const WechatAppId = 'wx5d2f8a90c41be637';
/** The id under which our phone app is registered with WeChat. */
export const WechatMobileAppId = 'wx8c07e5b3d91f42a6';
/** On iPhones, WeChat returns to our app by opening an address that starts with this one. */
export const WechatUniversalLink = 'https://m.travel.example/wechat/';
