import type { ContentReaction } from 'contract';
import i18n from '~/common/i18n';
import type { Reactions } from '~/stores/content';

const MOST_KINDS = 3;

/** What other people chose: the three least chosen kinds, and how many people reacted in all. */
export function othersReactions(reactions: Reactions, ownId: number | null) {
  const lists = Object.entries(reactions) as [ContentReaction, readonly number[]][];
  const kinds = lists
    .filter(([, ids]) => ids.some((id) => id !== ownId))
    .sort(([, a], [, b]) => a.length - b.length)
    .slice(0, MOST_KINDS)
    .map(([kind]) => kind);
  return { kinds, count: lists.flatMap(([, ids]) => ids).filter((id) => id !== ownId).length };
}

/** 999, 1.2K, 12K, 1.5M. By hand, because `Intl` lacks the compact notation on iOS. */
export function compactCount(count: number): string {
  if (count < 1000) return String(count);
  const [value, unit] = count < 999_500 ? [count / 1000, 'K'] : [count / 1_000_000, 'M'];
  return `${i18n.decimal(Number(value.toFixed(value < 10 ? 1 : 0)))}${unit}`;
}
