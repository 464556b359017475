/** A club, and the member tags that an activity is meant for; none of them means every member. */
export interface ClubChoice {
  id: number;
  tags: readonly string[];
}

export const WHOLE_CLUB = 'all';

/** What is chosen after a press on a tag, or on the club as a whole. */
export function choose(before: ClubChoice | null, id: number, tag: string): ClubChoice | null {
  const held = before?.id === id ? before.tags : null;
  if (tag === WHOLE_CLUB) return held && !held.length ? null : { id, tags: [] };
  if (!held?.includes(tag)) return { id, tags: [...(held ?? []), tag] };
  const tags = held.filter((other) => other !== tag);
  return tags.length ? { id, tags } : null;
}
