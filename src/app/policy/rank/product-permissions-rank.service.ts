import { Injectable, inject } from '@angular/core';
import { Observable, map, of, tap } from 'rxjs';
import { AlertService } from '@app/core/feedback/alert.service';
import { shareBriefly } from '@app/core/http/share-briefly';
import { RouterService } from '@app/core/navigation/router.service';
import { onUserChange } from '@app/core/session/user-state';
import {
  CorpRankBizTypesManageHttpService,
  EmployeeRankBizTypes,
} from './corp-rank-biz-types-manage-http.service';

const bizTypesOfProduct: Record<string, string[]> = {
  Flight: ['Flight', 'IntFlight'],
  Hotel: ['Hotel', 'IntHotel'],
  Train: ['Train'],
};
const productNames: Record<string, string> = {
  Flight: '国内机票',
  IntFlight: '国际机票',
  Train: '火车票',
  Hotel: '国内酒店',
  IntHotel: '国际酒店',
};

/** Checks whether the signed-in employee's rank allows booking a product. */
@Injectable({ providedIn: 'root' })
export class ProductPermissionsRankService {
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  private readonly http = inject(CorpRankBizTypesManageHttpService);
  private allowedProducts$ = this.loadAllowedProducts();

  constructor() {
    onUserChange(() => (this.allowedProducts$ = this.loadAllowedProducts()));
  }

  /** Emits whether the employee may book the product, and shows a message if not. */
  checkProduct(productType: string): Observable<boolean> {
    const wanted = this.getBizTypesByProductType(productType);
    if (!wanted.length) return of(true);
    return this.checkBizTypes(wanted).pipe(
      map(answers => answers.includes(true)),
      tap(isAllowed => {
        if (!isAllowed) this.alertRankBizTypesTips(productType);
      }),
    );
  }

  checkBizTypes(bizTypes: readonly string[]): Observable<boolean[]> {
    return this.allowedProducts$.pipe(
      map(answer => {
        const allowed = answer?.bizTypes;
        return bizTypes.map(type => !allowed || allowed.includes(type));
      }),
    );
  }

  getBizTypesByProductType(productType: string): string[] {
    return bizTypesOfProduct[productType] ?? [];
  }

  alertRankBizTypesTips(productType: string): void {
    const name = productNames[productType];
    void this.alert.showAlertWithSingleButton({
      title: '温馨提示',
      message: name ? `您当前账户暂未开通${name}预订权限，如有需要请联系公司差旅管理员开通` : '',
      okCallback: () => void this.router.backToHome(),
    });
  }

  /**
   * Requests the products that the employee's rank allows. The response is reused for a short time, since a
   * route guard needs it for every page of a product.
   */
  private loadAllowedProducts(): Observable<EmployeeRankBizTypes> {
    return shareBriefly(() => this.http.getRankBizTypesForEmployee());
  }
}
