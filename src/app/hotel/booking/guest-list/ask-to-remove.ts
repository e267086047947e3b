import { inject } from '@angular/core';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import type { PersonName } from '@app/people/records';
import { NameUtils } from '@app/shared/format/names/name-utils';

/**
 * Returns a function that asks for confirmation before a guest is removed from a room. Call it in an
 * injection context.
 */
export function injectAskToRemove(): (guest: PersonName, remove: () => void) => void {
  const alert = inject(AlertService);
  return (guest, remove) =>
    void alert.showAlertWithCustomOptions({
      message: `确定移除 ${escapeHtml(NameUtils.getName(guest))}?`,
      okText: '移除',
      okCallback: remove,
    });
}
