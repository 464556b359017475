/*
 * Keeps the state of the match list and derives its rows. The state is the chosen filter and the
 * ids of the open sections. The active filter selects the sections, and these become rows
 * according to which ids are open, so a change of either input updates the rows by itself.
 */
import type { CompetitionStage } from 'contract';
import { computed, observable, observableRef } from 'mobx';
import type { Competition, CompetitionMatch } from '~/stores/competitions';
import { filtersOf, type MatchFilter } from './filters';
import { type MatchListSection, sectionsOf } from './sections';

export type MatchListRow = { key: string } & (
  | { type: 'header'; section: MatchListSection; isOpen: boolean }
  | { type: 'title'; text: string }
  | { type: 'match'; match: CompetitionMatch; disabled: boolean }
  | { type: 'add'; stage: CompetitionStage }
);

const isToBePlayed = (match: CompetitionMatch) => !match.isCompleted && !match.isRemoved;

/** The filter and the open sections, flattened to one row per card so that the list can virtualise them. */
export class MatchListModel {
  @observable accessor chosenFilter: MatchFilter = 'all';
  @observableRef private accessor activeSections: readonly string[];
  private readonly competition: Competition;

  constructor(competition: Competition) {
    this.competition = competition;
    // Opens the first section that still has a match to play, always judged under 'all'. When
    // nothing is left to play, every section starts closed.
    const current = sectionsOf(competition, 'all').find(({ matches }) => matches.some(isToBePlayed));
    this.activeSections = current ? [current.id] : [];
  }

  @computed get filters(): MatchFilter[] {
    return filtersOf(this.competition);
  }

  @computed get activeFilter(): MatchFilter {
    // A personal filter can vanish when the matches change. The choice itself is kept and applies
    // again once the filter is back.
    return this.filters.includes(this.chosenFilter) ? this.chosenFilter : 'all';
  }

  @computed private get sections(): MatchListSection[] {
    return sectionsOf(this.competition, this.activeFilter);
  }

  @computed get rows(): MatchListRow[] {
    return this.sections.flatMap((section) => {
      const { id, addTo, matches, subsections } = section;
      const isOpen = this.activeSections.includes(id);
      const rows: MatchListRow[] = [{ type: 'header', key: id, section, isOpen }];
      if (!isOpen) return rows;
      if (addTo && !matches.length) rows.push({ type: 'add', key: `${id}/add`, stage: addTo });
      for (const { name, disabled = false, matches: cards } of subsections) {
        if (name) rows.push({ type: 'title', key: `${id}/${name}`, text: `${name} · ${cards.length}` });
        for (const match of cards) rows.push({ type: 'match', key: `${id}/${match.id}`, match, disabled });
      }
      return rows;
    });
  }

  toggleSection(id: string): void {
    // Builds a new array because observableRef reacts only to a new reference. With '1' and '2'
    // open, toggling '2' leaves '1', and toggling '3' adds it at the end.
    const others = this.activeSections.filter((other) => other !== id);
    this.activeSections = others.length < this.activeSections.length ? others : [...others, id];
  }
}
