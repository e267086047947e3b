import { Injectable } from '@angular/core';

/** Pictures and title of the photo preview; a page sets them before it opens the preview. */
@Injectable({ providedIn: 'root' })
export class PreviewService {
  photolist: string[] = [];
  /** Which picture of `photolist` the preview shows first. 1 is the first one, and so is 0. */
  selectIndex = 0;
  title = '图集';
}
