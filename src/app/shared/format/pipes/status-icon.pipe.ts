/*
 * Looks up the icon URL and colour of an approval status, and returns undefined for a missing,
 * empty or unknown status.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { ApprovalStatusIcons } from '@app/core/constants';

const icons: Readonly<Record<string, { url: string; color: string } | undefined>> = ApprovalStatusIcons;

@Pipe({ name: 'statusIcon' })
export class StatusIconPipe implements PipeTransform {
  transform(status: string | null | undefined): { url: string; color: string } | undefined {
    return status ? icons[status] : undefined;
  }
}
