/*
 * Creates, edits, orders and assigns the tags of a club. Tags live in an array on the club, and
 * every change builds a new array and stores it through one function that renumbers it, so array
 * position decides the order. Functions that return a tag read it back from the saved club, which
 * gives callers the final number.
 */
import { ErrorCode, GroupTagVisibility, isUuid, MOST_TAGS } from '../../contract/index.ts';
import { checkedName } from '../core/http/input.ts';
import { conflict, invalid, notFound } from '../core/http/errors.ts';
import type { Input } from '../core/http/input.ts';
import { patchClub } from './changes.ts';
import { isIn, membershipOf, type Club, type ClubTag } from './clubs.ts';

export function tagOf(club: Club, id: string): ClubTag {
  const tag = club.tags.find((held) => held.id === id);
  if (!tag) throw notFound();
  return tag;
}

/** Renumbers the tags from 1. */
function saveTags(club: Club, tags: readonly ClubTag[]): Club {
  // The incoming `order` values are ignored; position alone counts.
  const numbered = tags.map((tag, index) => ({ ...tag, order: index + 1 }));
  return patchClub(club, { tags: numbered });
}

/**
 * If the club has no tag with this id, nothing is swapped in and tagOf throws not found.
 */
const replaceTag = (club: Club, tag: ClubTag) =>
  tagOf(
    saveTags(
      club,
      club.tags.map((held) => (held.id === tag.id ? tag : held)),
    ),
    tag.id,
  );

/**
 * Names are compared without regard to case. `own` is the id of the tag being renamed, so changing
 * "Vip" to "VIP" does not clash with itself.
 */
function checkedTag(club: Club, text: string | null, own?: string): string {
  const tag = checkedName(text);
  const isSame = (held: ClubTag) => held.id !== own && held.tag.toLowerCase() === tag.toLowerCase();
  if (club.tags.some(isSame)) throw invalid('tag_exists');
  return tag;
}

/** Defaults to All. Any other value means admins only. */
const visibilityIn = (input: Input) =>
  (input.integer('visibility') ?? GroupTagVisibility.All) === GroupTagVisibility.All
    ? GroupTagVisibility.All
    : GroupTagVisibility.Admins;

/**
 * The result replaces the whole list: repeated ids collapse, people outside the club are dropped
 * silently, and holders who are not listed lose the tag. Those who stay keep their entry,
 * including its expiry.
 */
const holdersIn = (club: Club, input: Input, before: ClubTag['users'] = []) =>
  [...new Set(input.integers('user_ids'))]
    .filter((id) => isIn(membershipOf(club.id, id)))
    .map((user_id) => before.find((held) => held.user_id === user_id) ?? { user_id, expired_at: null });

export function createTag(club: Club, input: Input): ClubTag {
  const id = input.text('id');
  if (!isUuid(id)) throw invalid();
  // The client picks the id, so a repeated request returns the existing tag unchanged. This comes
  // before the limit, so a retry works even when the club is full.
  const held = club.tags.find((tag) => tag.id === id);
  if (held) return held;
  if (club.tags.length >= MOST_TAGS) throw conflict('too_many');
  const tag = { id, tag: checkedTag(club, input.text('tag')), visibility: visibilityIn(input), order: 0 };
  // The requested order counts from 1. With four tags, 3 gives index 2, a missing order gives
  // index 4 (the end), and 0 gives index 0. toSpliced clamps an index beyond the end.
  const index = Math.max(1, input.integer('order') ?? club.tags.length + 1) - 1;
  return tagOf(saveTags(club, club.tags.toSpliced(index, 0, { ...tag, users: holdersIn(club, input) })), id);
}

/**
 * A field that is absent from the input keeps its value, which is why `has` is asked before
 * reading.
 */
export function updateTag(club: Club, tag: ClubTag, input: Input): ClubTag {
  return replaceTag(club, {
    ...tag,
    tag: input.has('tag') ? checkedTag(club, input.text('tag'), tag.id) : tag.tag,
    visibility: input.has('visibility') ? visibilityIn(input) : tag.visibility,
    users: input.has('user_ids') ? holdersIn(club, input, tag.users) : tag.users,
  });
}

export const deleteTag = (club: Club, id: string) =>
  void saveTags(
    club,
    club.tags.filter((tag) => tag.id !== id),
  );

/** Tags missing from `ids` go last, in their current order. */
export function orderTags(club: Club, ids: readonly string[]): Club {
  // With tags A, B, C, D and ids C, A the indexes are 1, 2, 0, 2, giving C, A, B, D. The sort is
  // stable, so B stays before D.
  const index = (tag: ClubTag) => (ids.includes(tag.id) ? ids.indexOf(tag.id) : ids.length);
  return saveTags(
    club,
    club.tags.toSorted((a, b) => index(a) - index(b)),
  );
}

export function giveTag(club: Club, tag: ClubTag, user_id: number, expired_at: number | null): ClubTag {
  if (!isIn(membershipOf(club.id, user_id))) throw invalid(ErrorCode.UserNotPartOfGroup);
  // Dropping the old entry first keeps one entry per user, so giving the tag again just replaces
  // the expiry.
  const others = tag.users.filter((held) => held.user_id !== user_id);
  return replaceTag(club, { ...tag, users: [...others, { user_id, expired_at }] });
}

/** Removes the tag from a user. Does nothing if the tag was deleted. */
export function takeTag(club: Club, id: string, userId: number): void {
  const tag = club.tags.find((held) => held.id === id);
  if (tag) replaceTag(club, { ...tag, users: tag.users.filter((held) => held.user_id !== userId) });
}
