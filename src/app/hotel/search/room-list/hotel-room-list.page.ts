import {
  Component,
  DestroyRef,
  ElementRef,
  afterNextRender,
  computed,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { hotelMapInfoCacheKey } from '@app/core/constants';
import { RouterService } from '@app/core/navigation/router.service';
import { Analytics } from '@app/core/reporting/analytics';
import { StorageService } from '@app/core/session/storage.service';
import { CopyToClipboardDirective } from '@app/shared/format/directives/copy-to-clipboard.directive';
import { CallButtonComponent } from '@app/shared/ui/call-button/call-button.component';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { failureOf } from '@app/shared/ui/error-status/failure';
import { HotelMaxPictureCount } from '../../hotel-constants';
import { onPageReturn } from '../page-return';
import { HotelGoTopComponent } from '../go-top/go-top.component';
import { HotelDetailComponent } from '../hotel-detail/hotel-detail.component';
import { HotelDisplayHelper } from '../hotel-display-helper';
import { HotelStarsComponent } from '../hotel-stars/hotel-stars.component';
import { HotelAlbumHeadComponent } from '../photos/album-head/hotel-album-head.component';
import { HotelPhotoPreviewService } from '../photos/hotel-photo-preview.service';
import { HotelRoomFilterBarComponent } from './filter-bar/hotel-room-filter-bar.component';
import { HotelRoomListService } from './hotel-room-list.service';
import { HotelRoomDetailModalService } from './room-detail/hotel-room-detail-modal.service';
import { HotelRoomGroupComponent } from './room-group/hotel-room-group.component';
import { HotelRoomLoadingComponent } from './room-loading/hotel-room-loading.component';
import type { HotelRoomOffer } from './supplier-rooms';

/** The page of a hotel with its rooms and prices. */
@Component({
  selector: 'app-hotel-room-list',
  imports: [
    CallButtonComponent,
    CopyToClipboardDirective,
    CustomBackButtonComponent,
    ErrorStatusComponent,
    HotelAlbumHeadComponent,
    HotelDetailComponent,
    HotelGoTopComponent,
    HotelRoomFilterBarComponent,
    HotelRoomGroupComponent,
    HotelRoomLoadingComponent,
    HotelStarsComponent,
    IonContent,
    IonHeader,
    IonTitle,
    IonToolbar,
  ],
  templateUrl: './hotel-room-list.page.html',
  styleUrl: './hotel-room-list.page.scss',
  providers: [HotelRoomListService],
})
export class HotelRoomListPage {
  protected readonly rooms = inject(HotelRoomListService);
  private readonly router = inject(RouterService);
  private readonly storage = inject(StorageService);
  private readonly album = inject(HotelPhotoPreviewService);
  private readonly details = inject(HotelRoomDetailModalService);
  private readonly content = viewChild.required(IonContent);
  private readonly bar = viewChild(HotelRoomFilterBarComponent, { read: ElementRef<HTMLElement> });
  private readonly offers = viewChild<ElementRef<HTMLElement>>('offers');
  private readonly about = viewChild('about', { read: ElementRef<HTMLElement> });

  protected readonly failure = computed(() => {
    const failure = this.rooms.failure();
    return failure && failureOf(failure.error);
  });
  protected readonly roomPageInfo = computed(() => {
    const hotel = this.rooms.hotel();
    const { pictures = [], mainPictureUrl } = hotel ?? {};
    const urls = pictures.slice(0, HotelMaxPictureCount).map(({ url }) => url);
    return {
      imgList: urls.length || !mainPictureUrl ? urls : [mainPictureUrl],
      stars: HotelDisplayHelper.getHotelStars(hotel),
      scoreInfo: HotelDisplayHelper.getHotelScoreInfo(hotel),
    };
  });
  protected readonly isShowTopBtn = signal(false);
  private readonly isPastPictures = signal(false);
  protected readonly isHeadSolid = computed(() => !this.rooms.hotel() || this.isPastPictures());

  constructor() {
    this.rooms.open(inject(ActivatedRoute).snapshot.queryParams);
    onPageReturn(() => this.rooms.refreshDays());
    const destroyed = inject(DestroyRef);
    afterNextRender(async () => {
      const scroll = await this.content().getScrollElement();
      const look = () => {
        this.isPastPictures.set(scroll.scrollTop > 160);
        this.isShowTopBtn.set(scroll.scrollTop > innerHeight);
      };
      scroll.addEventListener('scroll', look, { passive: true });
      destroyed.onDestroy(() => scroll.removeEventListener('scroll', look));
    });
  }

  ionViewWillEnter(): void {
    Analytics.trackEvent('HotelDetail');
    this.rooms.willEnter();
  }

  /**
   * After a reload of the app the hotel is unknown, so the page goes back to the list or the order that
   * opened it.
   */
  ionViewDidEnter(): void {
    if (!this.rooms.hotelId) void this.router.back(true);
  }

  ionViewWillLeave(): void {
    this.rooms.clearBookingFormTimer();
  }

  protected async onSupplierChange(type: string): Promise<void> {
    this.rooms.supplierType.set(type);
    const scroll = await this.content().getScrollElement();
    const top = this.scrollTopOf(this.offers(), scroll);
    // The user may have scrolled far down the rooms of the last supplier.
    if (scroll.scrollTop > top) void this.content().scrollToPoint(0, top, 250);
  }

  protected onShowRoomDetail(offer: HotelRoomOffer): void {
    this.rooms.clearBookingFormTimer();
    void this.details.show(offer);
  }

  protected onShowPhotoList(): void {
    const { pictures = [], hotelName = '' } = this.rooms.hotel() ?? {};
    this.album.getHotelPhotoByType(pictures);
    this.album.title.set(hotelName);
    void this.router.push('photo-list');
  }

  protected async onShowMap(): Promise<void> {
    const hotel = this.rooms.hotel();
    const info = hotel && HotelDisplayHelper.getMapInfo(hotel);
    if (!info) return;
    await this.storage.saveValue(hotelMapInfoCacheKey, info);
    await this.router.push('map');
  }

  protected async onShowTelAndDetail(): Promise<void> {
    const scroll = await this.content().getScrollElement();
    void this.content().scrollToPoint(0, this.scrollTopOf(this.about(), scroll), 250);
  }

  protected onClickGoTop(): void {
    void this.content().scrollToTop(0);
  }

  /** By how many px the page must be scrolled so that the block begins right below the filter bar. */
  private scrollTopOf(block: ElementRef<HTMLElement> | undefined, scroll: HTMLElement): number {
    const bar = this.bar()?.nativeElement as HTMLElement | undefined;
    if (!block || !bar) return scroll.scrollTop;
    const covered = parseFloat(getComputedStyle(bar).top) + bar.clientHeight;
    return scroll.scrollTop + block.nativeElement.getBoundingClientRect().top - covered;
  }
}
