/*
 * Holds a reference to each app-wide widget, so that services can call components that React
 * creates. A mounted widget reaches its field through the matching setter, which React calls again
 * with null on unmounting. `AppUIServices` extends this class and calls the widgets through `?.`,
 * so a null field turns the call into no action.
 */
import { BaseService } from '../base';
import type {
  ActionSheetWidget,
  CalendarDatePickerWidget,
  DateTimePickerWidget,
  GifPickerWidget,
  GlobalLoaderWidget,
  IndicatorWidget,
  MediaPickerWidget,
  PromptWidget,
  ToastWidget,
} from './widgets';

type Ref<Widget> = Widget | null;

/** References to the widgets mounted in the root view. Each setter can be passed as a `ref`. */
export class AppWidgets extends BaseService {
  protected indicatorRef: Ref<IndicatorWidget> = null;
  protected toastRef: Ref<ToastWidget> = null;
  protected promptRef: Ref<PromptWidget> = null;
  protected actionSheetRef: Ref<ActionSheetWidget> = null;
  protected globalLoaderRef: Ref<GlobalLoaderWidget> = null;
  protected mediaPickerRef: Ref<MediaPickerWidget> = null;
  protected dateTimePickerRef: Ref<DateTimePickerWidget> = null;
  protected calendarDatePickerRef: Ref<CalendarDatePickerWidget> = null;
  protected gifPickerRef: Ref<GifPickerWidget> = null;

  /**
   * As a field holding an arrow function, a setter keeps its `this` when passed on, and it is the
   * same function at each render, so React does not detach and attach the ref again. `void` keeps
   * the assigned widget from becoming the return value.
   */
  readonly setIndicatorRef = (widget: Ref<IndicatorWidget>) => void (this.indicatorRef = widget);
  readonly setToastRef = (widget: Ref<ToastWidget>) => void (this.toastRef = widget);
  readonly setPromptRef = (widget: Ref<PromptWidget>) => void (this.promptRef = widget);
  readonly setActionSheetRef = (widget: Ref<ActionSheetWidget>) => void (this.actionSheetRef = widget);
  readonly setGlobalLoaderRef = (widget: Ref<GlobalLoaderWidget>) => void (this.globalLoaderRef = widget);
  readonly setMediaPickerRef = (widget: Ref<MediaPickerWidget>) => void (this.mediaPickerRef = widget);
  readonly setDateTimePickerRef = (widget: Ref<DateTimePickerWidget>) =>
    void (this.dateTimePickerRef = widget);
  readonly setCalendarDatePickerRef = (widget: Ref<CalendarDatePickerWidget>) =>
    void (this.calendarDatePickerRef = widget);
  readonly setGifPickerRef = (widget: Ref<GifPickerWidget>) => void (this.gifPickerRef = widget);
}
