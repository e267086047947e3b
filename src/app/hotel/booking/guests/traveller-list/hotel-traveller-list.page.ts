import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { injectLeavePage } from '@app/core/navigation/leave-page';
import { RouterService } from '@app/core/navigation/router.service';
import type { FrequentTraveller } from '@app/people/records';
import { injectDeleteTraveller, injectTravellerList } from '@app/people/travellers/traveller-list';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { NamePipe } from '@app/shared/format/pipes/name.pipe';
import { DeletableRowComponent } from '@app/shared/ui/deletable-row/deletable-row.component';
import { RowDeletions } from '@app/shared/ui/deletable-row/row-deletions';
import { MovingRowsDirective } from '@app/shared/ui/moving-rows/moving-rows.directive';
import { PagedListComponent } from '@app/shared/ui/paged-list/paged-list.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { HotelTravellerService } from '../hotel-traveller.service';
import { RoomChoice } from '../room-choice/room-choice';
import { RoomChoiceFootComponent } from '../room-choice/room-choice-foot.component';

/** Picks a frequent traveller for each room of a private trip. */
@Component({
  selector: 'app-hotel-traveller-list',
  imports: [
    DeletableRowComponent,
    IonCheckbox,
    IonContent,
    IonFooter,
    MovingRowsDirective,
    NamePipe,
    PagedListComponent,
    RoomChoiceFootComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './hotel-traveller-list.page.html',
  styleUrl: './hotel-traveller-list.page.scss',
})
export class HotelTravellerListPage {
  private readonly guestData = inject(HotelTravellerService);
  private readonly router = inject(RouterService);
  private readonly leave = injectLeavePage();

  private readonly passedGuests = this.guestData.selectedTravellers;
  protected readonly choice = new RoomChoice<FrequentTraveller>(
    this.guestData.roomCount,
    this.passedGuests,
    ({ id }) => id ?? '',
  );
  protected readonly list = injectTravellerList();
  protected readonly deletions = new RowDeletions();
  protected readonly askToDelete = injectDeleteTraveller([this.list], this.deletions);
  private isConfirmed = false;

  constructor() {
    this.guestData
      .getEditTraveller()
      .pipe(takeUntilDestroyed())
      .subscribe(edited => this.choice.replace(edited));
  }

  ionViewWillEnter(): void {
    // The user may come back from the page that adds or edits a traveller.
    this.list.refresh();
  }

  protected add(): void {
    void this.router.navigateForward('hotel-traveller-editor', true, { queryParams: { mode: 'add' } });
  }

  protected edit(traveller: FrequentTraveller): void {
    this.guestData.editTraveller = traveller;
    void this.router.navigateForward('hotel-traveller-editor', true);
  }

  protected confirm(): void {
    if (this.isConfirmed || !this.choice.checkComplete()) return;
    this.isConfirmed = true;
    // Several booking forms can be open, in different tabs of the tab bar. All of them receive the chosen
    // guests, but a form ignores them unless `selectedTravellers` is the list that the form itself has passed
    // to this page. Another form may have replaced the list since this page opened, so set it again.
    this.guestData.selectedTravellers = this.passedGuests;
    this.guestData.updateFrequentTravellers([...this.choice.guests()]);
    void this.leave();
  }
}
