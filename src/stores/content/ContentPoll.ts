import type { ContentPollRecord } from 'contract';
import { flag, many, model, number, plain, text } from '../base';

export class ContentPollOption extends model<ContentPollRecord['options'][number]>()({
  /** Also the key of a vote. */
  answer: text('answer'),
  createdBy: number('created_by'),
  userIds: plain('user_ids', [] as readonly number[]),
}) {
  /** The signed-in user votes for it. */
  get isSelected(): boolean {
    return this.userIds.includes(this.states.user.userId!);
  }

  set isSelected(isSelected: boolean) {
    const own = this.states.user.userId!;
    const others = this.userIds.filter((id) => id !== own);
    this.userIds = isSelected ? [...others, own] : others;
  }
}

/** A new one lets people choose as they like. */
export class ContentPoll extends model<ContentPollRecord>()({
  options: many('options', () => ContentPollOption, 'answer'),
  allowMultiple: flag('allow_multiple', true),
  allowNewOptions: flag('allow_new_options', true),
}) {
  get myVotedOptions(): ContentPollOption[] {
    return this.options.filter((option) => option.isSelected);
  }

  /** How many people have voted: with more than one choice, each option shows its share of them. */
  get totalVoteCount(): number {
    return new Set(this.options.flatMap(({ userIds }) => userIds)).size;
  }

  hasAnswer(answer: string): boolean {
    return this.options.some((option) => option.answer.trim().localeCompare(answer) === 0);
  }

  addOption(answer: string): void {
    const record = { answer, created_by: this.states.user.userId, user_ids: [] };
    this.options = [...this.options, new ContentPollOption(this.states, record)];
  }

  removeOption(option: ContentPollOption): void {
    this.options = this.options.filter((other) => other !== option);
  }

  /** Votes for the option, or takes the vote back. Where only one counts, the other goes. */
  toggleVote(option: ContentPollOption): void {
    const isSelected = !option.isSelected;
    if (isSelected && !this.allowMultiple) for (const other of this.myVotedOptions) other.isSelected = false;
    option.isSelected = isSelected;
  }
}
