/*
 * Connects a search bar to the list below it and reports a tap on the add button to the parent.
 * Both events of the search bar call `search` on the list with their value, so the parent doesn't
 * handle the keyword at all.
 */
import { Component, inject, input, output } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonButton } from '@ionic/angular/ion-button';
import { AuthService } from '@app/core/session/auth.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { OrvoSearchBarComponent } from '@app/shared/ui/orvo-search-bar/orvo-search-bar.component';
import type { PagedList } from '@app/shared/ui/paged-list/paged-list';

/** The search bar above a list of colleagues. Users who may create colleagues also get an add button. */
@Component({
  selector: 'app-colleague-search',
  imports: [IonButton, OrvoSearchBarComponent, ThrottleClickDirective],
  template: `
    <app-orvo-search-bar
      placeholder="搜索"
      (changeInput)="list().search($event)"
      (onSearch)="list().search($event)"
    />
    @if (bookingConfig()?.canCreateNewEmployee) {
      <ion-button fill="clear" (throttleClick)="add.emit()">+ 新增员工</ion-button>
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      background: var(--mvr-card);
    }
    app-orvo-search-bar {
      flex: 1;
      min-width: 0;
    }
    ion-button {
      --padding-start: 4px;
      --padding-end: 12px;
      font-size: 15px;
    }
  `,
})
export class ColleagueSearchComponent {
  /**
   * Requires nothing but `search`, so a list with any type of row fits.
   */
  readonly list = input.required<Pick<PagedList<unknown>, 'search'>>();
  readonly add = output<void>();
  /**
   * Undefined until the first configuration arrives. The template then finds no permission and
   * leaves out the add button.
   */
  protected readonly bookingConfig = toSignal(inject(AuthService).bookingConfig);
}
