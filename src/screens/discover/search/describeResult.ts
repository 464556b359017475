/*
 * Turns a search result into the texts of its row and the address that a tap opens. The subtitle
 * is usually the sport and the place; each type then adds its tag, its path and, where access can
 * be restricted, a lock and a token.
 */
import { SearchReferenceType } from 'contract';
import i18n from '~/common/i18n';
import { placeOf } from '~/components/communities/communityNames';
import { sportName } from '~/components/sports/sportNames';
import type { SearchResult } from '~/stores/search';

interface Description {
  subtitle: string;
  /** The text key of the result's kind. */
  tag?: string;
  hasLock?: boolean;
  uri: string;
  data?: { at: string | null };
}

/**
 * Drops empty parts, so no separator is left over. The 0 is allowed because a count of 0 players
 * passes through the && below as 0, and is left out as well.
 */
const joined = (...parts: (string | 0 | undefined)[]) => parts.filter(Boolean).join(' · ');

/** What a result's row says, and what it opens. */
export function describeResult(result: SearchResult): Description {
  const { accessToken, community, data, isPrivate, referenceId: id, sport, sportId } = result;
  const place = community && placeOf(community.name);
  const subtitle = joined(sport && sportName(sport), place);
  // Shared by clubs, meets and competitions; the token travels as data and not in the path.
  const restricted = { subtitle, hasLock: isPrivate, data: { at: accessToken } };
  switch (result.referenceType) {
    case SearchReferenceType.Community: {
      const { players_count: players, groups_count: clubs } = data ?? {};
      return {
        subtitle: joined(
          players && i18n.s('common:num_athletes', { num: players }),
          clubs && i18n.s('common:num_clubs', { num: clubs }),
        ),
        uri: `/overlays/communities/${id}`,
      };
    }
    case SearchReferenceType.Group:
      return { ...restricted, tag: 'common:club', uri: `/overlays/clubs/${id}` };
    case SearchReferenceType.Meet:
      return { ...restricted, tag: 'activity:meet', uri: `/overlays/meet-detail/${id}` };
    case SearchReferenceType.Competition:
      return {
        ...restricted,
        tag: 'activity:competition.short',
        uri: `/overlays/competitions/competition-detail/${id}`,
      };
    // The player's id is the part before the first dash: 12-3 opens player 12.
    case SearchReferenceType.Coach:
      return {
        subtitle,
        tag: 'common:coach.short',
        uri: `/overlays/players/${String(id).split('-')[0]}/sports/${sportId}/coaching`,
      };
    // All remaining types are treated as players.
    default:
      return { subtitle: place ?? '', tag: 'common:player', uri: `/overlays/players/${id}` };
  }
}
