import { Injectable, inject } from '@angular/core';
import { finalize, firstValueFrom } from 'rxjs';
import { StorageKeys } from '../constants/storage-keys';
import { AlertService } from '../feedback/alert.service';
import { LoadingService } from '../feedback/loading.service';
import { BusinessErrorHandler } from '../http/business-error-handler';
import { getLogger } from '../logging/logger';
import { PlatformService } from '../navigation/platform.service';
import { StorageService } from './storage.service';
import { WechatAppId } from './wechat-app-id';
import { WechatBindingRequest, WechatBindingResult, WechatBindingService } from './wechat-binding.service';
import { WechatCodeService } from './wechat-code.service';

const messages: Record<WechatBindingResult, string> = {
  Success: '绑定成功!',
  FailDueToAccountAlreadyBound: '您的账号已经绑定其他微信，是否覆盖绑定?',
  FailDueToWechatAccountAlreadyBound:
    '绑定失败，微信号已经绑定了别的澄岚商旅账号，请退出重新进入H5即可使用已经绑定的澄岚商旅账号',
  SuccessWithPreviousBindingCovered: '覆盖绑定成功!',
};

/**
 * Offers to connect the user's WeChat account with the account in this app. WeChat can then sign the user in.
 * The connection needs a code from WeChat, which the app must have requested itself: with a code from a link,
 * the sender of the link could get access to the account.
 */
@Injectable({ providedIn: 'root' })
export class WechatBinder {
  private readonly logger = getLogger('WechatBinder');
  private readonly storage = inject(StorageService);
  private readonly http = inject(WechatBindingService);
  private readonly codes = inject(WechatCodeService);
  private readonly platform = inject(PlatformService);
  private readonly alert = inject(AlertService);
  private readonly loading = inject(LoadingService);

  /** Asks whether to connect the user's WeChat account with the app, until the user has answered. */
  async checkWechatCode(): Promise<void> {
    if (!(await this.isToOffer())) return;
    await this.alert.showCustomMessageAlert({
      title: '微信绑定',
      message: '您的微信尚未绑定，请确定是否绑定',
      noText: '不绑定',
      noCallback: () => void this.storage.dropWechatBindingOffer(),
      okText: '绑定',
      okCallback: () => void this.requestCode(),
    });
  }

  async tryBinding(code: string, cover = false): Promise<void> {
    await this.loading.show({ message: cover ? '覆盖绑定' : '正在绑定...' });
    try {
      const answer = await firstValueFrom(
        this.http.bind(this.getBindingParams(code, cover)).pipe(finalize(() => this.finish())),
      );
      await this.showMessage(answer?.result, code, cover);
    } catch (error) {
      BusinessErrorHandler.handleError(error, 'tryBinding', this.logger);
    }
  }

  getBindingParams(code: string, cover: boolean): WechatBindingRequest {
    return { appId: WechatAppId, code, coverOldBinding: cover };
  }

  /** Whether to ask the user to connect their WeChat account with the app. This works only inside WeChat. */
  private async isToOffer(): Promise<boolean> {
    return this.platform.isInWechat && !!(await this.storage.getValue(StorageKeys.wechatShouldBind));
  }

  private async requestCode(): Promise<void> {
    await this.storage.dropWechatBindingOffer();
    await this.codes.requestCode({ kind: 'bind' });
  }

  private finish(): void {
    void this.loading.dismiss();
    void this.storage.dropWechatBindingOffer();
  }

  private async showMessage(result: WechatBindingResult, code: string, cover: boolean): Promise<void> {
    const message = messages[result] ?? '绑定失败!';
    if (result !== 'FailDueToAccountAlreadyBound' || cover) {
      this.alert.show({ message });
      return;
    }
    await this.alert.showAlertWithCustomOptions({
      title: '覆盖绑定',
      message,
      noText: '再想想',
      okText: '覆盖绑定',
      okCallback: () => void this.tryBinding(code, true),
    });
  }
}
