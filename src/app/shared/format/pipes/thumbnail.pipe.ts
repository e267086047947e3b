/*
 * Picks the avatar by gender: "Male" gives `user-thumbnail-male.svg`, and values other than
 * exactly "Male" or "Female" give `user-thumbnail.svg`.
 */
import { Pipe, PipeTransform } from '@angular/core';

@Pipe({ name: 'thumbnail' })
export class ThumbnailPipe implements PipeTransform {
  transform(gender: string | null | undefined): string {
    const kind = gender === 'Male' || gender === 'Female' ? `-${gender.toLowerCase()}` : '';
    return `assets/icon/account/user-thumbnail${kind}.svg`;
  }
}
