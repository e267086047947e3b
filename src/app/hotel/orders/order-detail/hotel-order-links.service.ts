/*
 * Leads from a hotel order to other pages and to the phone. The target pages get their data in
 * different ways: the room list through query parameters, the map through storage, the guest page
 * through `HotelDetailService`. In the last two cases the data must be in place before the
 * navigation starts.
 */
import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { MenuService } from '@app/core/common/menu.service';
import { TelService } from '@app/core/common/tel.service';
import { hotelMapInfoCacheKey } from '@app/core/constants/storage-keys';
import { ActionSheetService } from '@app/core/feedback/action-sheet.service';
import { AlertService } from '@app/core/feedback/alert.service';
import { RouterService } from '@app/core/navigation/router.service';
import { StorageService } from '@app/core/session/storage.service';
import type { HotelMapInfo } from '../../records';
import { HotelDatePickerService } from '../../search/hotel-date-picker.service';
import type { HotelOrder, HotelOrderGuest, HotelOrderHotel } from '../../order-records';
import { HotelDetailService } from '../hotel-detail.service';
import { injectHotelRankCheck } from '../hotel-rank-check';

/** Opens a new booking, the map, a phone call or the data of a guest from the page of a hotel order. */
@Injectable({ providedIn: 'root' })
export class HotelOrderLinksService {
  private readonly orders = inject(HotelDetailService);
  private readonly menu = inject(MenuService);
  /**
   * Has to be called while the service is being created, because it injects its own dependencies.
   * The function it returns can be called at any time.
   */
  private readonly checkRank = injectHotelRankCheck('Hotel');
  private readonly datePicker = inject(HotelDatePickerService);
  private readonly sheet = inject(ActionSheetService);
  private readonly tel = inject(TelService);
  private readonly alert = inject(AlertService);
  private readonly storage = inject(StorageService);
  private readonly router = inject(RouterService);

  /**
   * Each step can end the booking: no hotel on the order, the product not opened for the company,
   * a rank that doesn't allow it, or no dates picked. Only the second one needs a message here.
   */
  async bookAgain({ hotel, travelType }: HotelOrder): Promise<void> {
    if (!hotel) return;
    if (!(await firstValueFrom(this.menu.isProductAvailable('Hotel')))) {
      return this.alert.showAlertWithSingleButton({
        title: '温馨提示',
        message: '公司尚未开通国内酒店预订，请联系公司差旅管理员',
      });
    }
    // No message, because the check has already told the user, or the user has left the page.
    if (!(await this.checkRank())) return;
    const dateRange = await this.datePicker.pick([]);
    if (!dateRange) return;
    const { hotelCode, cityCode } = hotel;
    const isOnBusiness = travelType === 'OnBusiness';
    await this.router.push('room-list', { queryParams: { hotelCode, cityCode, dateRange, isOnBusiness } });
  }

  async showMap({ name, address, latitude = '', longitude = '' }: HotelOrderHotel): Promise<void> {
    // Missing coordinates become empty strings.
    const place: HotelMapInfo = { hotelName: name, hotelAddress: address, latitude, longitude };
    // The route carries no place, so the saving must be finished before the map opens.
    await this.storage.saveValue(hotelMapInfoCacheKey, place);
    await this.router.push('map');
  }

  call(telList: readonly string[]): void {
    // The action sheet works with objects, so each number is wrapped and then unwrapped again for
    // the call.
    const numbers = telList.map(value => ({ value }));
    void this.sheet.present(numbers, ({ value }) => this.tel.callNumber(value));
  }

  showGuest(guest: HotelOrderGuest, { payMode }: HotelOrder): void {
    // A copy, because the stored order must not be changed and `payMode` is taken from the order.
    // It is set before `push`, since the guest page reads it only once, on creation.
    this.orders.guest = { ...guest, payMode };
    void this.router.push('guest-info');
  }
}
