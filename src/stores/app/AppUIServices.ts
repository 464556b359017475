import { runInAction } from 'mobx';
import { Colors } from '~/common/colors';
import { Geolocation } from '~/common/device';
import i18n from '~/common/i18n';
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { PositionError, PositionFailure } from '~/platform/position';
import type { PickedImage } from '~/platform/photos';
import { appReview } from '~/platform/store-page';
import { AppWidgets } from './AppWidgets';
import {
  type ActionSheetOptions,
  type CalendarDatePickerOptions,
  type Confirmation,
  type DateTimePickerWidget,
  type Gif,
  IndicatorTypes,
  type IndicatorWidget,
  type MediaPickerOptions,
  type PromptOptions,
  type TextQuestion,
  type ToastOptions,
} from './widgets';

/** For errors, and for messages of more characters than people read in the usual two seconds. */
const LONG_DURATION = 5000;
const LONG_MESSAGE = 40;

type IndicatorArguments = Parameters<IndicatorWidget['alertMessage']>;

/** The interface to the app-wide widgets. Calls to a widget that has not registered yet do nothing. */
export class AppUIServices extends AppWidgets {
  /** Takes message, callback, duration, type, position, offset and whether it hides by itself. */
  indicate(...[message, callback, duration, type, position = 'bottom', ...rest]: IndicatorArguments): void {
    const isLong = type === IndicatorTypes.Error || String(message).length > LONG_MESSAGE;
    const time = duration ?? (isLong ? LONG_DURATION : undefined);
    this.indicatorRef?.alertMessage(message, callback, time, type, position, ...rest);
  }

  /** Shows an error message, by default the generic one. */
  indicateError(message = i18n.s('common:error_occurs')): void {
    this.indicate(message, undefined, undefined, IndicatorTypes.Error);
  }

  cancelIndicate(): void {
    this.indicatorRef?.onRemove();
  }

  toast(options: ToastOptions, callback?: () => void, duration?: number): void {
    this.toastRef?.show(options, callback, duration);
  }

  prompt(options: PromptOptions): void {
    this.promptRef?.show(options);
  }

  ask({ title, body, yes, onAnswer, ...input }: TextQuestion): void {
    const cancel = { key: 'cancel', text: i18n.s('common:cancel'), textColor: Colors.DARKGRAY };
    const answer = {
      key: 'answer',
      text: yes ?? i18n.s('common:ok'),
      textColor: Colors.BLUE,
      isDefault: true,
      action: (typed = '') => void onAnswer(typed.trim()),
    };
    this.prompt({ title, body, input, buttons: [cancel, answer] });
  }

  confirm({ title, body, yes, no, delay, onConfirm }: Confirmation): void {
    const cancel = { key: 'cancel', text: no ?? i18n.s('common:cancel'), textColor: Colors.DARKGRAY };
    const text = yes ?? i18n.s('common:confirm');
    const confirm = { key: 'confirm', text, textColor: Colors.RED, delay, action: () => void onConfirm() };
    this.prompt({ title, body, buttons: [cancel, confirm] });
  }

  showActionSheet(options: ActionSheetOptions): void {
    this.actionSheetRef?.show(options);
  }

  /** Closes the open question or menu, because what it is about is gone. */
  withdrawQuestion(): void {
    this.promptRef?.hide?.();
    this.actionSheetRef?.hide?.();
  }

  toggleLoader(active?: boolean, text?: string): void {
    this.globalLoaderRef?.onToggle(active, text);
  }

  showMediaPicker(options: MediaPickerOptions, callback: (files: PickedImage[]) => void): void {
    this.mediaPickerRef?.show(options, callback);
  }

  /** For `pickDate` of `components/dates`. */
  pickDate(...question: Parameters<DateTimePickerWidget['show']>): void {
    this.dateTimePickerRef?.show(...question);
  }

  showCalendarDatePicker(options: CalendarDatePickerOptions): void {
    this.calendarDatePickerRef?.show(options);
  }

  showGiphyDialog(onSelect: (event: { media: Gif }) => void): void {
    this.gifPickerRef?.show(onSelect);
  }

  hideGiphyDialog(): void {
    this.gifPickerRef?.hide();
  }

  /** False when the user has rated the app already, or the device has no in-app review. */
  async requestAppReview(): Promise<boolean> {
    if (Storage.locals.peek(LocalsStorageKeys.HasGivenAppReview)) return false;
    if (!(await appReview.isAvailable().catch(() => false))) return false;
    void this.services.navigation.post('/overlays/rate-app');
    return true;
  }

  async toggleGeolocation(on: boolean, notify = true, retry = true): Promise<void> {
    if (on) await this.fetchGeolocationCoords(notify, retry);
    else runInAction(() => (this.states.app.ui.coords = { latitude: null, longitude: null }));
  }

  /** Resolves to whether the device's position is now known. */
  async fetchGeolocationCoords(notify = true, retry = true): Promise<boolean> {
    const { ui } = this.states.app;
    const failure = await Geolocation.getPosition().then(
      () => null,
      (error: unknown) => error,
    );
    runInAction(() => (ui.coords = { ...Geolocation.currentCoords }));
    if (ui.locationAware) return true;
    const isRefused = failure instanceof PositionError && failure.code === PositionFailure.Refused;
    if (failure && retry && !isRefused) {
      // If permission is denied, the retry fails too and handles the error.
      await Geolocation.requestAuthorization().catch(() => {});
      return this.fetchGeolocationCoords(notify, false);
    }
    if (notify) this.indicateError(i18n.s('common:geolocate_fail'));
    return false;
  }
}
