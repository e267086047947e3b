import { Injectable } from '@angular/core';

/** Set by a page before it opens the photo preview. */
@Injectable({ providedIn: 'root' })
export class PreviewService {
  photolist: string[] = [];
  /** Position of the tapped picture, counted from one. */
  selectIndex = 0;
  title = '图集';
}
