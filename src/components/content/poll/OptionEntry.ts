import { observable } from 'mobx';
import i18n from '~/common/i18n';
import type { ContentPoll } from '~/stores/content';

interface Options {
  poll(): ContentPoll;
  /** False when the option was refused; the text then stays. */
  add(answer: string): boolean | Promise<boolean>;
  /** The poll editor keeps the field open for the next option. */
  staysOpen?: boolean;
}

/** The field in which a new poll option is typed. */
export class OptionEntry {
  @observable accessor isOpen = false;
  @observable accessor text = '';
  @observable accessor error = '';
  private isSaving = false;
  private readonly options: Options;

  constructor(options: Options) {
    this.options = options;
    this.isOpen = options.staysOpen ?? false;
  }

  readonly type = (text: string): void => {
    this.text = text;
    this.error = '';
  };

  /** True when no unsaved text remains. Enter and the blur that follows it add only one option. */
  readonly save = async (): Promise<boolean> => {
    const answer = this.text.trim();
    if (!answer) return true;
    if (this.isSaving) return false;
    if (this.options.poll().hasAnswer(answer)) {
      this.error = i18n.s('common:duplicate_poll_option');
      return false;
    }
    const result = this.options.add(answer);
    this.isSaving = true;
    // A local addition empties the field at once, before the next key or press.
    const isAdded = typeof result === 'boolean' ? result : await result;
    this.isSaving = false;
    if (!isAdded) return false;
    this.type('');
    this.isOpen = this.options.staysOpen ?? false;
    return true;
  };

  /** The option takes the place of the field, so that a press which leaves the field hits what it was meant for. */
  readonly leave = async (): Promise<void> => {
    if (this.text.trim() && (await this.save())) this.isOpen = false;
  };

  readonly close = (): void => {
    this.type('');
    this.isOpen = false;
  };
}
