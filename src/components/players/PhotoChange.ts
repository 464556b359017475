import { observable } from 'mobx';
import i18n from '~/common/i18n';
import { timeout } from '~/common/utilities';
import stores from '~/stores';

/** Keeps the busy indicator from flashing: the picture is small and uploads quickly. */
const SETTLE = 1000;

/** Changes the signed-in user's own picture. */
export class PhotoChange {
  @observable accessor isRunning = false;

  readonly choose = () => {
    const title = i18n.s('common:select_profile_image');
    const size = { quality: 0.8, maxWidth: 480, maxHeight: 480 };
    const { ui } = stores.services.app;
    ui.showMediaPicker({ title, ...size, includeBase64: true }, async ([picture]) => {
      this.mark(true);
      if (picture) await stores.services.user.updateUserImage(picture.data, picture.uri);
      await timeout(SETTLE);
      this.mark(false);
    });
  };

  readonly remove = async () => {
    this.mark(true);
    await stores.services.user.updateUserImage(null, null);
    this.mark(false);
  };

  private mark(isRunning: boolean) {
    this.isRunning = isRunning;
  }
}
