import { MAX_LENGTH, type ContentPollRecord, type Id } from '../../contract/index.ts';
import type { Frozen } from '../core/data/db.ts';
import { conflict, invalid } from '../core/http/errors.ts';
import { atMost, Input, visibleText } from '../core/http/input.ts';

type Poll = Frozen<ContentPollRecord>;
type Option = Poll['options'][number];

const MOST_OPTIONS = 50;

/** Reads the poll's options, without duplicates. Votes in the request are ignored. */
function answersIn(input: Input): string[] {
  const answers = input
    .records('options')
    .map((option) => visibleText(new Input(option).text('answer')) ?? '');
  if (answers.some((answer) => !answer || answer.length > MAX_LENGTH.pollAnswer)) throw invalid();
  return [...atMost([...new Set(answers)], MOST_OPTIONS)];
}

/** Reads the author's version of the poll. Options that remain keep their votes. */
export function pollIn(sent: Record<string, unknown>, author: Id, before: Poll | null): Poll {
  const input = new Input(sent);
  const held = new Map(before?.options.map((option) => [option.answer, option]));
  const options = answersIn(input).map(
    (answer): Option => held.get(answer) ?? { answer, created_by: author, user_ids: [] },
  );
  if (!options.length) throw invalid();
  return {
    options,
    allow_multiple: input.flag('allow_multiple') ?? before?.allow_multiple ?? true,
    allow_new_options: input.flag('allow_new_options') ?? before?.allow_new_options ?? true,
  };
}

/** Adds a reader's new options, and ignores the rest of their copy of the poll. */
export function withNewOptions(poll: Poll, sent: Record<string, unknown>, reader: Id): Poll {
  const known = new Set(poll.options.map(({ answer }) => answer));
  const added = answersIn(new Input(sent))
    .filter((answer) => !known.has(answer))
    .map((answer): Option => ({ answer, created_by: reader, user_ids: [] }));
  const options = [...poll.options, ...added];
  if (options.length > MOST_OPTIONS) throw conflict('too_many_options');
  return { ...poll, options };
}

/** Applies only the voter's own votes. In a single-choice poll, the new vote replaces the old. */
export function withVotes(poll: Poll, answers: ReadonlyMap<string, boolean>, voter: Id): Poll {
  const before = ({ user_ids }: Option) => user_ids.includes(voter);
  const wants = (option: Option) => answers.get(option.answer) ?? before(option);
  const wanted = poll.options.filter(wants);
  const chosen = poll.allow_multiple
    ? wanted
    : [wanted.find((option) => !before(option)) ?? wanted[0]].filter((option) => option != null);
  return {
    ...poll,
    options: poll.options.map((option) => {
      const others = option.user_ids.filter((id) => id !== voter);
      const isSame = before(option) === chosen.includes(option);
      return isSame ? option : { ...option, user_ids: chosen.includes(option) ? [...others, voter] : others };
    }),
  };
}

/** Users may remove the options that they added, and the post's author may remove any. */
export const withoutOptions = (poll: Poll, gone: readonly string[], by: Id, isAuthor: boolean): Poll => ({
  ...poll,
  options: poll.options.filter(
    ({ answer, created_by }) => !gone.includes(answer) || !(isAuthor || created_by === by),
  ),
});
