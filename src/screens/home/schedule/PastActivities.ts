/*
 * Loads the user's finished meets and competitions page by page and prepares them for display.
 * `list` fetches through `ask`, which sends the chosen kinds and turns each record into a model;
 * `activities` then derives the row flags from what is loaded. The page at offset 0 also sets the
 * time limit and the counts that later pages rely on, so it must come first.
 */
import {
  CompetitionParticipantStatus,
  MeetParticipantStatus,
  UserActivityScopes,
  UserActivityTypes,
} from 'contract';
import { computed, observable, observableRef, runInAction } from 'mobx';
import { PagedList } from '~/common/paging';
import { getCurrentTimestamp, getMoment } from '~/common/time';
import { BaseComponentModel } from '~/components/base';
import type { Wire } from '~/stores/base';
import { Competition } from '~/stores/competitions';
import { Meet } from '~/stores/meets';

export type PastKind = 'meets' | 'competitions';

const PAGE = 10;
const KINDS = { meets: UserActivityTypes.Meets, competitions: UserActivityTypes.Competitions };
/**
 * The total is split off because the first page alone asks for it; the other scopes go with every
 * page.
 */
const { TOTAL_COUNT, ...scopes } = UserActivityScopes;
const SCOPES = Object.values(scopes);
const FIELDS = [
  'id',
  'name',
  'type',
  'status',
  'privacy',
  'sport_id',
  'community_id',
  'start_datetime',
  'end_datetime',
  'duration',
  'num_players',
];

export interface PastActivity {
  key: string;
  activity: Meet | Competition;
  isFirst: boolean;
  /** Only the first row of a day shows the date. */
  isFirstOfDay: boolean;
}

/** The user's past activities, most recent first. */
export class PastActivities extends BaseComponentModel {
  /** An empty selection means both kinds. */
  @observable accessor chosen: PastKind[] = [];
  /**
   * A kind has no entry until a first page that covers it has loaded.
   */
  @observableRef accessor counts: Partial<Record<PastKind, number>> = {};
  readonly list = new PagedList<Meet | Competition>({
    pageSize: PAGE,
    // Both kinds share one list and their ids may coincide, so the context is part of the key:
    // meet 7 becomes `meet.7`.
    keyOf: ({ context, id }) => `${context}.${id}`,
    load: (page) => this.ask(page),
  });
  /** Fixed across pages, since activities that end meanwhile would shift the offsets. */
  private until = 0;

  readonly toggle = (kind: PastKind): void => {
    runInAction(() => {
      const isOn = this.chosen.includes(kind);
      // Pressing meets twice goes from [] to ['meets'] and back to [], which again means both
      // kinds.
      this.chosen = isOn ? this.chosen.filter((other) => other !== kind) : [...this.chosen, kind];
    });
    // Must follow the change above, because `ask` reads `chosen`. The old pages can't be kept,
    // since their offsets counted another selection.
    void this.list.reload();
  };

  @computed get activities(): readonly PastActivity[] {
    // The empty string equals no formatted day, so the first row always opens one. Days 20, 20 and
    // 13 June give true, false, true. This compares neighbours, so it relies on the list being in
    // order of day.
    let dayAbove = '';
    return this.list.items.map((activity, index) => {
      const day = dayOf(activity);
      const isFirstOfDay = day !== dayAbove;
      dayAbove = day;
      return { key: this.list.keyOf(activity), activity, isFirst: index === 0, isFirstOfDay };
    });
  }

  private async ask({ offset, limit }: { offset: number; limit: number }) {
    const isFirst = offset === 0;
    if (isFirst) this.until = getCurrentTimestamp();
    const { Approved, Spectator, Waitlist } = MeetParticipantStatus;
    const { isSuccess, body } = await this.stores.services.user.getUserActivities({
      types: (this.chosen.length ? this.chosen : (['meets', 'competitions'] as const)).map(
        (kind) => KINDS[kind],
      ),
      scopes: isFirst ? [...SCOPES, TOTAL_COUNT] : SCOPES,
      maxEndDateTime: this.until,
      skip: offset,
      limit,
      fields: FIELDS,
      meetParticipantStatus: [Spectator, Approved, Waitlist],
      competitionParticipantStatus: [CompetitionParticipantStatus.Approved],
    });
    // Null tells a failed request apart from a page that is merely empty.
    if (!isSuccess) return null;
    if (isFirst) this.count(body);
    return ((body?.activities ?? []) as Wire[]).map((record) => this.build(record));
  }

  /** A response filtered to one kind has no valid count for the other. */
  private count({ total_meets, total_competitions }: Wire): void {
    const counts = { meets: total_meets, competitions: total_competitions };
    // With meets alone chosen, the meets count is replaced and the earlier competitions count
    // stays.
    const known = Object.entries(counts).filter(
      ([kind]) => !this.chosen.length || this.chosen.includes(kind as PastKind),
    );
    this.counts = { ...this.counts, ...Object.fromEntries(known) };
  }

  /** Builds a standalone model for the row, with only the participants that the row shows. */
  private build({ context, user_participant, user_team, user_team_member, ...record }: Wire) {
    const { states } = this.stores;
    // The models take lists, so a single record is wrapped, and a missing one becomes an empty
    // list.
    const only = (entry?: Wire) => (entry ? [entry] : []);
    // A meet's own participants win; the user's record is used when the response has none.
    if (context === 'meet')
      return new Meet(states, { ...record, participants: record.participants ?? only(user_participant) });
    return new Competition(states, {
      ...record,
      participants: only(user_participant),
      teams: only(user_team),
      team_members: only(user_team_member),
    });
  }
}

/** Competitions may last for weeks, so they are listed under their end date. */
function dayOf({ community, context, endDateTime, startDateTime }: Meet | Competition): string {
  // Times are in seconds and `getMoment` is given milliseconds. The day is that of the community's
  // timezone: a meet at 18:00 UTC on 13 June falls on 2026-06-14 at UTC+7.
  const time = context === 'meet' ? startDateTime : endDateTime;
  return getMoment(time * 1000, community?.timezone).format('YYYY-MM-DD');
}
