/*
 * Turns the filtered matches of a competition into the sections of the match list. sectionsOf
 * filters and sorts first, then separates the generated matches from those made by users and
 * groups them by round, stage or pool as the draw format requires. Grouping keeps the order of its
 * items, so the sort by time and court still holds inside each group. Organisers also get the
 * removed matches, as the last section.
 */
import { CompetitionStage } from 'contract';
import i18n from '~/common/i18n';
import {
  type Competition,
  CompetitionDrawFormat,
  CompetitionDrawFormatTypeLocal,
  type CompetitionMatch,
} from '~/stores/competitions';
import { bracketRoundTitle, lastRoundOf, poolTitle, roundTitle, stageTitle } from '../titles';
import { acceptsExtraMatches, isUserMade } from '../extraMatches';
import { groupSorted } from '../groupSorted';
import { filterMatches, type MatchFilter } from './filters';

export interface MatchListSubsection {
  /**
   * Without a name the cards get no title row of their own.
   */
  name?: string;
  matches: CompetitionMatch[];
  /** Its cards cannot be opened. */
  disabled?: boolean;
}

export interface MatchListSection {
  /** The same under every filter, so that a section stays open. */
  id: string;
  name: string;
  matches: CompetitionMatch[];
  subsections: MatchListSubsection[];
  /** Set when the user may add a match: the stage that it goes into. */
  addTo?: CompetitionStage;
}

const { Regular, Playoff, Consolation } = CompetitionStage;
/**
 * Part of section ids as well as of translation keys, so a new value here needs its texts too.
 */
export const STAGE_KEYS = {
  [Regular]: 'regular',
  [Playoff]: 'playoffs',
  [Consolation]: 'consolation',
} as const;

/**
 * Matches without a round are grouped under 0 and so come before round 1.
 */
const byRound = (matches: CompetitionMatch[]) => groupSorted(matches, (match) => match.round ?? 0);

/**
 * Unless told otherwise, a section has one unnamed subsection with all its matches. Round numbers
 * become strings because the model compares ids as strings.
 */
const section = (
  id: string | number,
  name: string,
  matches: CompetitionMatch[],
  subsections: MatchListSubsection[] = [{ matches }],
): MatchListSection => ({ id: String(id), name, matches, subsections });

function poolSections(competition: Competition, matches: CompetitionMatch[]): MatchListSection[] {
  const title = stageTitle(competition, Regular);
  const isSingle = competition.drawFormatData.typeValue === CompetitionDrawFormatTypeLocal.Single;
  // One section for each round, with one subsection for each pool in it. Matches without a group
  // have the key '', which sorts before 'A', and appear first without a title.
  return byRound(matches).map(([round, ofRound]) => {
    const pools = groupSorted(ofRound, (match) => match.group ?? '').map(([group, ofPool]) => ({
      name: group ? poolTitle(group) : undefined,
      matches: ofPool,
    }));
    return section(round, isSingle ? title : `${title} · ${roundTitle(round)}`, ofRound, pools);
  });
}

function bracketSections(competition: Competition, stage: CompetitionStage, matches: CompetitionMatch[]) {
  if (!matches.length) return [];
  // The last round is asked of the competition and not of the filtered matches, so a quarterfinal
  // keeps its name when a filter hides the later rounds. The cards stay disabled while pool
  // matches are unfinished.
  const rounds = byRound(matches).map(([round, ofRound]) => ({
    name: bracketRoundTitle(round, lastRoundOf(competition, stage)),
    matches: ofRound,
    disabled: competition.hasUnfinishedPoolMatches,
  }));
  return [section(STAGE_KEYS[stage], stageTitle(competition, stage), matches, rounds)];
}

function extraSections(competition: Competition, stage: CompetitionStage, kept: CompetitionMatch[]) {
  const format = competition.drawFormatData.value;
  const matches = kept.filter((match) => isUserMade(match) && match.stage === stage);
  // An elimination offers "Add match" in its bracket only.
  const canAdd =
    competition.isUserAdmin &&
    format !== CompetitionDrawFormat.Elimination &&
    acceptsExtraMatches(competition, stage);
  // An empty section is still worth showing to someone who can add a match, because it carries the
  // link for that.
  if (!matches.length && !canAdd) return [];
  const name =
    format === CompetitionDrawFormat.PoolPlay
      ? `${stageTitle(competition, stage)} · ${i18n.s('CompetitionMatchesPane:extra.short')}`
      : i18n.s('CompetitionMatchesPane:extra');
  // Once the competition is over the section may remain, but it no longer offers to add a match.
  const addTo = canAdd && !competition.isOver ? stage : undefined;
  // The prefix keeps this id apart from that of the bracket of the same stage. With equal ids the
  // two would open together and their rows would have the same keys.
  return [{ ...section(`extra.${STAGE_KEYS[stage]}`, name, matches), addTo }];
}

/** The sections of the match list under a filter, in the order of play. */
export function sectionsOf(competition: Competition, filter: MatchFilter): MatchListSection[] {
  const kept = filterMatches(competition, filter);
  const generated = kept.filter((match) => !isUserMade(match) && !match.isRemoved);
  const ofStage = (stage: CompetitionStage) => generated.filter((match) => match.stage === stage);
  const extra = (stage: CompetitionStage) =>
    filter === 'completed' ? [] : extraSections(competition, stage, kept);
  const sections: MatchListSection[] = [];

  switch (competition.drawFormatData.value) {
    case CompetitionDrawFormat.RoundRobin:
      for (const [round, matches] of byRound(generated))
        sections.push(section(round, roundTitle(round), matches));
      sections.push(...extra(Regular));
      break;
    case CompetitionDrawFormat.Elimination: {
      // The rounds of an elimination can belong to either stage, so the higher last round names
      // them all. If it is 3, round 1 is the quarterfinal.
      const last = Math.max(lastRoundOf(competition, Regular), lastRoundOf(competition, Playoff));
      for (const [round, matches] of byRound(generated))
        sections.push(section(round, bracketRoundTitle(round, last), matches));
      sections.push(...extra(Playoff));
      break;
    }
    case CompetitionDrawFormat.PoolPlay:
      sections.push(...poolSections(competition, ofStage(Regular)), ...extra(Regular));
      // Each bracket is followed directly by the extra matches of its own stage.
      for (const stage of competition.consolationBracket ? [Playoff, Consolation] : [Playoff])
        sections.push(...bracketSections(competition, stage, ofStage(stage)), ...extra(stage));
      break;
    default:
  }

  const removed = competition.isUserAdmin ? kept.filter((match) => match.isRemoved) : [];
  if (removed.length)
    sections.push(section('removed', i18n.s('CompetitionMatchesPane:removed_matches'), removed));
  return sections;
}
