export type BannerJumpType = 'Web' | 'MiniProgram' | 'None';

export interface Banner {
  imageUrl: string;
  bannerJumpType: BannerJumpType;
  /** The target of a tap on the banner: a web address, or a page of the WeChat mini program. */
  jumpUrl?: string;
  /** Id of the WeChat mini program that a tap opens. */
  appId?: string;
}
