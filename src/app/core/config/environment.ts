import { version } from '../../../../package.json';
import { LoggingConfig } from '../logging/logger';
import { serverName } from './server-name';

/** Set by the build configuration of each target in angular.json. */
declare const BUILD_PLATFORM: 'android' | 'ios' | 'web';

export interface Environment {
  hmr: boolean;
  production: boolean;
  /** True if the build uses the live gateway, not a test server. */
  isOnline: boolean;
  platform: 'android' | 'ios' | 'web';
  operateSource: string;
  serverName: string;
  serverNo: string;
  /** Address of the hot-update configuration file. */
  hcpDir: string;
  /**
   * Address of the gateway. `getBaseUrl` replaces "_serverName" in it. Empty if the gateway serves the app.
   */
  baseUrl: string;
  /** Server for airline logos, sample documents and manuals. Empty if the gateway serves them. */
  fileHost: string;
  miniCorpRegisterUrl: string;
  /** Web page that shows a place on a map, for phones without the map provider's app. */
  mapWebUrl: string;
  /** Page of WeChat that returns a one-time code, by which the gateway recognises the WeChat user. */
  wechatCodeUrl: string;
  version: string;
  showIntroduce: boolean;
  /** The registration numbers that every Chinese internet service has to show. */
  icpNumber: string;
  logging: LoggingConfig;
}

const platform = BUILD_PLATFORM;

export const environment: Environment = {
  hmr: false,
  production: true,
  isOnline: !serverName,
  platform,
  operateSource: { android: 'AppAndroid', ios: 'AppIOS', web: 'WebH5' }[platform],
  serverName,
  serverNo: '',
  hcpDir: `https://update.travel.example/${platform}/chcp.json`,
  baseUrl: platform === 'web' ? '' : 'https://_serverNamegateway.travel.example',
  fileHost: platform === 'web' ? '' : 'https://files.travel.example',
  miniCorpRegisterUrl: 'https://register.travel.example/',
  mapWebUrl: 'https://api.map.baidu.com',
  wechatCodeUrl: 'https://open.weixin.qq.com/connect/oauth2/authorize',
  version,
  showIntroduce: false,
  // Example (travel.example): write your own registration numbers here, those of the website and the phone apps.
  icpNumber: '沪ICP备00000000号-1',
  logging: {
    logLevels: [{ loggerName: 'root', logLevel: 'WARN' }],
    browserConsoleAppender: { threshold: 'WARN' },
    ajaxAppender: { url: 'https://travel-applog.travel.example/v1/appLog', threshold: 'OFF' },
  },
};

export function getBaseUrl(env: Environment = environment): string {
  let url = env.baseUrl.replace('_serverName', env.isOnline ? '' : `${env.serverName}-`);
  if (env.serverNo) url = url.replace('_serverNo', env.isOnline ? '' : `-${env.serverNo}`);
  return url;
}

export const getHotUpdateConfigUrl = (): string => environment.hcpDir;

export function getClientType(): string {
  const names: Record<string, string> = { AppIOS: 'Ios', AppAndroid: 'Android' };
  return names[environment.operateSource] ?? environment.operateSource;
}

export const isAndroidPlatform = (): boolean => navigator.platform === 'Android';

export const isApplePlatform = (): boolean => /^(i|Mac)/.test(navigator.platform);
