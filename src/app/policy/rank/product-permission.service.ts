/*
 * Asks the menu whether the organisation has enabled at least one of the business types that
 * belong to a product, and tells the user if not. The rank service only supplies the mapping from
 * product to business types here; the employee's rank isn't checked. A failed check shows its
 * message first and then passes the error on, so callers must handle the error but needn't explain
 * it.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, catchError, map, take, throwError } from 'rxjs';
import { MenuService } from '@app/core/common/menu.service';
import { AlertService } from '@app/core/feedback/alert.service';
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { TelService } from '@app/core/common/tel.service';
import { ProductPermissionsRankService } from './product-permissions-rank.service';

/**
 * Each name covers domestic and international, since the check fails only if both are disabled.
 * Products without an entry are referred to the service phone.
 */
const productNames: Record<string, string> = {
  Hotel: '国内或国际酒店',
  Flight: '国内或国际机票',
  Train: '火车票',
};

/** Checks whether the user's organisation has enabled a product. */
@Injectable({ providedIn: 'root' })
export class ProductPermissionService {
  private readonly menu = inject(MenuService);
  private readonly tel = inject(TelService);
  private readonly alert = inject(AlertService);
  private readonly rank = inject(ProductPermissionsRankService);
  private readonly logger = getLogger('ProductPermissionService');

  /**
   * Emits the product as it is written in URLs, such as "flight". If the organisation hasn't enabled the
   * product, shows a message and fails.
   */
  checkProduct(product: string): Observable<string> {
    const known = this.rank.getBizTypesByProductType(product);
    // A product without a mapping, such as "Car", is looked up under its own name.
    return this.menu.checkProducts(known.length ? known : [product]).pipe(
      take(1),
      map(answers => {
        // One enabled type is enough: for "Flight", the answers [false, true] give "flight".
        if (answers.includes(true)) return product.toLowerCase();
        throw new AppError(ErrorType.business, ErrorCode.badRequest, '没有权限');
      }),
      catchError((error: unknown) => {
        this.logger.info('checkProduct', error instanceof Error ? error.message : error);
        this.handleNoPermission(product);
        return throwError(() => error);
      }),
    );
  }

  handleNoPermission(product: string): void {
    const name = productNames[product];
    if (!name) return this.tel.showTelWindow('该产品仅支持人工预订，请联系客服');
    void this.alert.showAlertWithSingleButton({
      title: '温馨提示',
      message: `公司尚未开通${name}预订，请联系公司差旅管理员`,
    });
  }
}
