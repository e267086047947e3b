import { Injectable } from '@angular/core';

/** Pictures and title of the photo preview; a page sets them before it opens the preview. */
@Injectable({ providedIn: 'root' })
export class PreviewService {
  photolist: string[] = [];
  /** Position of the tapped picture, counted from one. */
  selectIndex = 0;
  title = '图集';
}
