/*
 * Shows a docNo as maskDocNo masks it; null and undefined also go there.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { maskDocNo } from '../text-masks';

@Pipe({ name: 'docNo' })
export class DocNoPipe implements PipeTransform {
  transform(docNo: string | null | undefined): string {
    return maskDocNo(docNo);
  }
}
