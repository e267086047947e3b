import { environment } from './environment';

export interface BuildEntry {
  project: string;
  urlPrefix: string;
  /** Address to which error reports are sent. Empty if none are sent. */
  dsn: string;
}

type BuildType = 'ios' | 'android' | 'h5' | 'staging';

export type BuildConfig = Record<BuildType, BuildEntry> & {
  buildType: BuildType;
  version: string;
  production: string;
};

/** Host and keys of the error-report server. No reports are sent until both are filled in. */
const reportHost = '';
const reportKeys: Record<BuildType, string> = { ios: '', android: '', h5: '', staging: '' };

const entry = (type: BuildType, projectNo: number, urlPrefix: string): BuildEntry => ({
  project: `travel-${type}`,
  urlPrefix,
  dsn: reportHost && reportKeys[type] ? `https://${reportKeys[type]}@${reportHost}/${projectNo}` : '',
});

const platformType = environment.platform === 'web' ? 'h5' : environment.platform;

export const buildConfig: BuildConfig = {
  buildType: environment.isOnline ? platformType : 'staging',
  version: environment.version,
  production: 'online',
  ios: entry('ios', 4, 'capacitor://localhost'),
  android: entry('android', 5, 'https://localhost'),
  h5: entry('h5', 6, 'https://m.travel.example'),
  staging: entry('staging', 3, 'https://staging.travel.example'),
};
