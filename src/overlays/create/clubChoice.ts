/** A club, and the member tags that an activity is for; no tags means every member. */
export interface ClubChoice {
  id: number;
  tags: readonly string[];
}

export const WHOLE_CLUB = 'all';

/** The choice without tags that the club has deleted. If none is left, nothing is chosen: not the whole club. */
export function withoutDeleted(choice: ClubChoice, clubTags: readonly string[]): ClubChoice | null {
  const tags = choice.tags.filter((tag) => clubTags.includes(tag));
  return choice.tags.length && !tags.length ? null : { ...choice, tags };
}

/** The selection after a press on a tag, or on the club itself. */
export function choose(before: ClubChoice | null, id: number, tag: string): ClubChoice | null {
  const held = before?.id === id ? before.tags : null;
  if (tag === WHOLE_CLUB) return held && !held.length ? null : { id, tags: [] };
  if (!held?.includes(tag)) return { id, tags: [...(held ?? []), tag] };
  const tags = held.filter((other) => other !== tag);
  return tags.length ? { id, tags } : null;
}
