import type { Id } from '../wire/units.ts';

type People<Reaction extends string> = { readonly [Key in Reaction]?: readonly Id[] };

/** Each user has at most one reaction: a new one replaces the old, and null removes it. */
export function withReaction<Reaction extends string>(
  kinds: Readonly<Record<string, Reaction>>,
  before: People<Reaction>,
  userId: Id,
  reaction: Reaction | null,
): { [Key in Reaction]?: Id[] } {
  const after: { [Key in Reaction]?: Id[] } = {};
  for (const kind of Object.values(kinds)) {
    const others = (before[kind] ?? []).filter((id) => id !== userId);
    const people = kind === reaction ? [...others, userId] : others;
    if (people.length) after[kind] = people;
  }
  return after;
}
