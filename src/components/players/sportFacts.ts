import { KudoDimensionType, type Sport } from 'contract';
import i18n from '~/common/i18n';
import type { PlayerSportProfile, PlayerSportProfileDUPR } from '~/stores/players';
import { levelName, positionName } from '../sports/sportNames';

/** The card is the summary on a player's profile; the page is the player's profile in one sport. */
type Place = 'card' | 'page';

export interface SportFact {
  key: 'dupr' | 'dupr_singles' | 'dupr_doubles' | 'dupr_connect' | 'dupr_missing' | 'level' | 'positions';
  label: string;
  value: string;
  subtext?: string;
  note?: string;
  /** What a press opens. */
  uri?: string;
}

interface Viewer {
  userId: number;
  isOwn: boolean;
  place: Place;
}

function ratingTile(dupr: PlayerSportProfileDUPR, kind: 'singles' | 'doubles', userId: number): SportFact {
  const reliability = dupr[`${kind}ReliabilityScore`];
  return {
    key: `dupr_${kind}`,
    label: 'DUPR',
    value: String(dupr[kind] ?? 'NR'),
    subtext: i18n.s(`matches:${kind}`),
    note: reliability ? `${reliability}% ${i18n.s('dupr:reliable')}` : undefined,
    uri: `/overlays/dupr/support/${userId}`,
  };
}

/** The card has one column for both ratings and marks a missing account; the page has two tiles, or none. */
function duprFacts({ ratings: { dupr } }: PlayerSportProfile, { userId, isOwn, place }: Viewer): SportFact[] {
  const label = 'DUPR';
  if (dupr?.duprId)
    return place === 'card'
      ? [{ key: 'dupr', label, value: '' }]
      : [ratingTile(dupr, 'singles', userId), ratingTile(dupr, 'doubles', userId)];
  if (isOwn)
    return [{ key: 'dupr_connect', label, value: i18n.s('common:connect'), uri: '/overlays/dupr/connect' }];
  return place === 'card' ? [{ key: 'dupr_missing', label, value: i18n.s('common:not_connected') }] : [];
}

/** The ratings, level and positions of a sport profile, in the order shown. */
export function sportFacts(sport: Sport, profile: PlayerSportProfile, viewer: Viewer): SportFact[] {
  const { sportLevel, sportPositions } = profile;
  const editUri = `/overlays/manage-sport-levels/${sport.id}/account`;
  // Only the page offers to change what is set already.
  const change = viewer.isOwn &&
    viewer.place === 'page' && { subtext: i18n.s('common:change'), uri: editUri };
  const level = sportLevel ? levelName(sport, sportLevel) : '';
  const facts: SportFact[] = [
    ...(sport.key === 'pickleball' ? duprFacts(profile, viewer) : []),
    { key: 'level', label: i18n.s('common:self_rating'), value: level, ...change },
  ];
  const label = i18n.s('common:sport_positions');
  if (sportPositions.length) {
    const value = sportPositions.map((position) => positionName(sport, position)).join(', ');
    facts.push({ key: 'positions', label, value, ...change });
  } else if (viewer.isOwn && sport.positions.length)
    facts.push({ key: 'positions', label, value: `+ ${i18n.s('common:add')}`, uri: editUri });
  return facts;
}

export interface SportSkill {
  id: number;
  name: string;
  cred: number;
  numAwards: number;
  isTop: boolean;
}

const TOP_SKILLS = 3;

/** The page lists every skill; the card only the best three technical ones, leadership included. */
export function sportSkills(sport: Sport, { skills }: PlayerSportProfile, place: Place): SportSkill[] {
  const all = skills.flatMap(({ kudoDimensionId: id, streetCredValue: cred, numAwards }) => {
    const dimension = sport.kudo_dimensions.find((known) => known.id === id);
    const isTechnical = dimension?.type === KudoDimensionType.Technical || dimension?.key === 'leadership';
    if (place === 'card' && !isTechnical) return [];
    const name = dimension ? i18n.s(`sports:${sport.key}.kudo_dimensions.${dimension.key}`) : '';
    return { id, name, cred, numAwards };
  });
  const shown = place === 'card' ? all.slice(0, TOP_SKILLS) : all;
  return shown.map((skill, index) => ({ ...skill, isTop: index < TOP_SKILLS }));
}
