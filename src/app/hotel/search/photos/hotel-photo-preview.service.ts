import { Injectable, signal } from '@angular/core';
import type { HotelPicture } from '../../records';

export interface HotelPhotoGroup {
  photoList: readonly HotelPicture[];
  pictureTypes: readonly string[];
  cnPictureType: string;
}

/** The groups of the album, in its order. The album leaves out pictures of other types. */
export const HotelPhotoTypes: readonly Omit<HotelPhotoGroup, 'photoList'>[] = [
  { cnPictureType: '餐厅', pictureTypes: ['DiningRoom'] },
  { cnPictureType: '休闲', pictureTypes: ['Relaxation'] },
  { cnPictureType: '会议室', pictureTypes: ['MeetingRoom'] },
  { cnPictureType: '多功能厅', pictureTypes: ['MultiFunctionRoom'] },
  { cnPictureType: '外观', pictureTypes: ['Appearance'] },
  { cnPictureType: '大堂/接待台', pictureTypes: ['Lobby'] },
  { cnPictureType: '健身/娱乐', pictureTypes: ['Entertainment'] },
  { cnPictureType: '酒廊/酒吧', pictureTypes: ['Bar'] },
  { cnPictureType: '公共区域', pictureTypes: ['PublicArea'] },
  { cnPictureType: '周边景点', pictureTypes: ['ViewSpot'] },
  { cnPictureType: '房间', pictureTypes: ['Room'] },
  { cnPictureType: '其他', pictureTypes: ['Other'] },
];

/** Passes the pictures of a hotel to its album page. */
@Injectable({ providedIn: 'root' })
export class HotelPhotoPreviewService {
  // eslint-disable-next-line app/user-state -- pictures of a hotel, no data of a user
  readonly photoListAndType = signal<readonly HotelPhotoGroup[]>([]);
  readonly title = signal('酒店图集');

  getHotelPhotoByType(pictures: readonly HotelPicture[]): readonly HotelPhotoGroup[] {
    const groups = HotelPhotoTypes.map(type => ({
      ...type,
      photoList: pictures.filter(({ pictureType }) => type.pictureTypes.includes(pictureType ?? '')),
    })).filter(({ photoList }) => photoList.length);
    this.photoListAndType.set(groups);
    return groups;
  }
}
