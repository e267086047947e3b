/*
 * Shows a person's name through NameUtils.getName, by default without preferring English or upper
 * case; a missing person never reaches getName.
 */
import { Pipe, PipeTransform } from '@angular/core';
import type { PersonName } from '@app/people/records';
import { NameUtils } from '../names/name-utils';

@Pipe({ name: 'name' })
export class NamePipe implements PipeTransform {
  transform(person: PersonName | null | undefined, preferEnglish = false, upperCase = false): string {
    return person ? NameUtils.getName(person, preferEnglish, upperCase) : '';
  }
}
