import type { ContentPollRecord } from 'contract';
import { flag, many, model, number, plain, text } from '../base';

export class ContentPollOption extends model<ContentPollRecord['options'][number]>()({
  /** Also the key of a vote. */
  answer: text('answer'),
  createdBy: number('created_by'),
  userIds: plain('user_ids', [] as readonly number[]),
}) {
  /** Whether the signed-in user has voted for this option. */
  get isSelected(): boolean {
    return this.userIds.includes(this.states.user.userId!);
  }

  set isSelected(isSelected: boolean) {
    const own = this.states.user.userId!;
    const others = this.userIds.filter((id) => id !== own);
    this.userIds = isSelected ? [...others, own] : others;
  }
}

/** By default, a poll allows multiple choices and new options. */
export class ContentPoll extends model<ContentPollRecord>()({
  options: many('options', () => ContentPollOption, 'answer'),
  allowMultiple: flag('allow_multiple', true),
  allowNewOptions: flag('allow_new_options', true),
}) {
  get myVotedOptions(): ContentPollOption[] {
    return this.options.filter((option) => option.isSelected);
  }

  /** The number of distinct voters. In a multiple-choice poll, each option's share is relative to this. */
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

  /** Toggles the user's vote. In a single-choice poll, this removes their other vote. */
  toggleVote(option: ContentPollOption): void {
    const isSelected = !option.isSelected;
    if (isSelected && !this.allowMultiple) for (const other of this.myVotedOptions) other.isSelected = false;
    option.isSelected = isSelected;
  }
}
