/** The id under which our phone app is registered with WeChat. */
export const WechatMobileAppId = 'wx8c07e5b3d91f42a6';
