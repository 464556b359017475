import {
  communitiesById,
  courtName,
  SportsCatalogue,
  type Id,
  type Language,
  type Sport,
  type SportFormat,
  type SportStat,
} from '../../contract/index.ts';
import sportTexts from '../../contract/texts/sports.json' with { type: 'json' };
import { invalid } from './http/errors.ts';

/** Ids of levels, positions and kudo dimensions are unique over all sports. */
const bySport = (part: 'levels' | 'positions' | 'kudo_dimensions') => {
  const index = new Map(
    SportsCatalogue.sports.flatMap((sport) => sport[part].map((item): [number, Sport] => [item.id, sport])),
  );
  return (id: number): Sport | undefined => index.get(id);
};

export const sportOfLevel = bySport('levels');
export const sportOfPosition = bySport('positions');
export const sportOfDimension = bySport('kudo_dimensions');

const TEXTS: Record<string, Record<Language, string>> = sportTexts;

/** The sport's own text, or the one that sports share. */
const sportText = ({ key }: Sport, name: string, language: Language): string =>
  (TEXTS[`${key}.${name}`] ?? TEXTS[name]!)[language];

export const sportName = ({ key }: Sport, language: Language): string => TEXTS[key]![language];

export function dimensionName(id: Id, language: Language): string {
  const sport = sportOfDimension(id)!;
  const { key } = sport.kudo_dimensions.find((each) => each.id === id)!;
  return sportText(sport, `kudo_dimensions.${key}`, language);
}

export const formatName = (sport: Sport, { key }: Pick<SportFormat, 'key'>, language: Language): string =>
  sportText(sport, `formats.${key}`, language);

export const statName = (sport: Sport, { key }: Pick<SportStat, 'key'>, language: Language): string =>
  sportText(sport, `stats.${key}`, language);

/** The organiser's name for the court, else "Court 3" or "Group C", as in the app. */
export function courtText(
  sport: Sport,
  index: number,
  language: Language,
  names: readonly string[] = [],
): string {
  const name = names[index]?.trim();
  if (name) return name;
  return sportText(sport, 'sublocation.index', language).replace('${index}', courtName(sport, index));
}

/** The community of a request. Null keeps the stored one. */
export function knownCommunity(id: Id | null): Id | undefined {
  if (id != null && !communitiesById.has(id)) throw invalid();
  return id ?? undefined;
}
