import { runInAction } from 'mobx';
import type { ContentPoll } from '~/stores/content';

/** Trims the answers and drops blank ones. False when two are equal: an answer is the key of its votes. */
export function tidyPoll(poll: ContentPoll): boolean {
  runInAction(() => {
    for (const option of poll.options) option.answer = option.answer.trim();
    poll.options = poll.options.filter(({ answer }) => answer);
  });
  return new Set(poll.options.map(({ answer }) => answer.normalize())).size === poll.options.length;
}
