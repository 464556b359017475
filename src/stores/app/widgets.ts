import type { ComponentType } from 'react';
import type { IconName } from '~/common/colors';
import type { PickedImage, PickOptions } from '~/platform/photos';

/**
 * The interfaces of the root view's app-wide widgets. Each registers with `services.app.ui` when it mounts.
 */

export const IndicatorTypes = { Success: 'success', Warning: 'warning', Error: 'error' } as const;
export type IndicatorTypes = (typeof IndicatorTypes)[keyof typeof IndicatorTypes];

export interface IndicatorWidget {
  /** By default a success message at the bottom, which hides after 2000 ms. */
  alertMessage(
    message: string,
    callback?: () => void,
    duration?: number,
    type?: IndicatorTypes,
    position?: 'bottom' | 'top',
    offset?: number,
    autoHide?: boolean,
  ): void;
  onRemove(): void;
}

export interface ToastOptions {
  message: string;
  backgroundColor?: string;
  color?: string;
  /** Shows the victory icon beside the text. */
  isShowIcon?: boolean;
  /** Shows even while another toast does, so that a failure is not hidden by an earlier success. */
  replacesCurrent?: boolean;
}

export interface ToastWidget {
  show(options: ToastOptions, callback?: () => void, duration?: number): void;
}

export interface PromptButton {
  key?: string;
  text: string;
  textColor?: string;
  /** Gets the typed text when the prompt has an input. */
  action?: (inputText?: string) => void;
  /** Triggered by the keyboard's return key. */
  isDefault?: boolean;
  /**
   * Pressed by Escape and the browser's Back. By default the first button without an action, else the first.
   */
  isCancel?: boolean;
  /** Milliseconds between the closing of the prompt and the action. */
  delay?: number;
}

interface PromptInput {
  /** Selected at first, so that typing replaces it. */
  value?: string;
  maxLength?: number;
  numeric?: boolean;
  /** Masks the input. */
  secure?: boolean;
}

export interface PromptOptions {
  title?: string;
  body?: string;
  input?: PromptInput;
  /** Defaults to a single "OK" button. */
  buttons?: PromptButton[];
}

/** A question that is answered by typing. */
export interface TextQuestion extends PromptInput {
  title: string;
  body?: string;
  /** The confirm button's label, "OK" by default. */
  yes?: string;
  /** Gets the trimmed text, which may be empty. */
  onAnswer: (text: string) => unknown;
}

/** A confirmation dialog for an action that is hard to undo. */
export interface Confirmation {
  title?: string;
  body?: string;
  /** The confirm button's label: one word that names the action. */
  yes?: string;
  no?: string;
  /** Milliseconds between closing the dialog and calling `onConfirm`. */
  delay?: number;
  onConfirm: () => unknown;
}

export interface PromptWidget {
  show(options: PromptOptions): void;
  /** Closes the prompt without an answer. */
  hide?(): void;
}

export interface ActionSheetOption {
  key?: string;
  text: string;
  textColor?: string;
  icon?: IconName;
  iconColor?: string;
  description?: string;
  selected?: boolean;
  showArrow?: boolean;
  action?: () => void;
  /** Milliseconds between the closing of the sheet and the action: 500 by default. */
  delay?: number;
}

export interface ActionSheetOptions {
  title?: string;
  options: ActionSheetOption[];
}

export interface ActionSheetWidget {
  show(options: ActionSheetOptions): void;
  hide?(): void;
}

export interface GlobalLoaderWidget {
  /** Toggles if `active` is omitted. */
  onToggle(active?: boolean, text?: string): void;
}

export interface MediaPickerOptions extends PickOptions {
  title?: string;
}

export interface MediaPickerWidget {
  /** The callback gets an empty list when nothing was picked. */
  show(options: MediaPickerOptions, callback: (files: PickedImage[]) => void): void;
}

export interface DateTimePickerOptions {
  mode?: 'datetime' | 'date' | 'time';
  title?: string;
  minuteInterval?: number;
  minimumDate?: Date;
  maximumDate?: Date;
  timezone?: string;
  date?: Date;
  onConfirm: (date: Date) => void;
  onCancel?: () => void;
}

export interface DateTimePickerWidget {
  /** The content comes with the pages that ask for dates: the start needn't load its long lists. */
  show(
    options: DateTimePickerOptions & { title: string },
    Content: ComponentType<DateTimePickerOptions>,
  ): void;
}

export interface CalendarDatePickerOptions {
  title: string;
  positiveButtonLabel: string;
  /** The label of the "no date" option. */
  negativeOptionString: string;
  minDate?: Date;
  /** Gets the start of the chosen day. */
  onSelect: (day: Date) => void;
  onNegativeSelect: () => void;
}

export interface CalendarDatePickerWidget {
  show(options: CalendarDatePickerOptions): void;
}

/** A picked GIF, as its provider describes it. */
export interface Gif {
  id: string;
  url: string;
  aspectRatio: number;
}

export interface GifPickerWidget {
  /** `onSelect` is called for every selection until the dialog closes. */
  show(onSelect: (event: { media: Gif }) => void): void;
  hide(): void;
}
