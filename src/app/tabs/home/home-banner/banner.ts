export type BannerJumpType = 'Web' | 'MiniProgram' | 'None';

export interface Banner {
  imageUrl: string;
  bannerJumpType: BannerJumpType;
  /** A web address, or the page inside the mini program. */
  jumpUrl?: string;
  /** The WeChat user name of the mini program. */
  appId?: string;
}
