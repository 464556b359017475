import type { KudoDimension } from '../catalogue/sport.ts';
import { MeetParticipantTag } from '../meets.ts';
import { KudoDimensionType } from '../sports.ts';
import type { Seconds } from '../wire/units.ts';

/** Kudos are offered for this many seconds after the end of a meet or competition. */
export const KUDOS_TIME = 72 * 3600;

/** They open this many seconds before the end: players begin to leave by then. */
export const KUDOS_BEFORE_END = 15 * 60;

export const isKudosTimeOver = (ends: Seconds, now: Seconds): boolean => now > ends + KUDOS_TIME;

const { Dropper, Excused, NoShow } = MeetParticipantTag;
const ABSENT: readonly MeetParticipantTag[] = [Dropper, Excused, NoShow];

/** By their tags. Whoever was absent neither gives nor gets kudos. */
export const wasAbsent = (tags: readonly MeetParticipantTag[]): boolean =>
  tags.some((tag) => ABSENT.includes(tag));

/** How somebody took part in a meet or competition. */
export interface KudosRole {
  isPlayer: boolean;
  isHost: boolean;
}

/** What people can be praised for: only hosts for hosting, and whoever did not play only for soft skills. */
export const kudosFor = <D extends Pick<KudoDimension, 'key' | 'type'>>(
  dimensions: readonly D[],
  { isPlayer, isHost }: KudosRole,
): D[] =>
  dimensions.filter(
    ({ key, type }) => (isPlayer || type === KudoDimensionType.Soft) && (isHost || key !== 'hosting'),
  );
