/*
 * Turns incoming messages about competitions, matches and scores into loads, removals or direct
 * changes of the cached models. Competition messages are gathered per id, so that a burst ends in
 * one load of all the scopes it named. Stat counts are gathered per set, and the newest is passed
 * on. Scores are applied straight from the message, which then outranks loads that are still in
 * flight.
 */
import type { DenormalizedCompetitionScope, StatSummaryUpdate } from 'contract';
import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import { Debouncer } from '~/common/utilities';
import { BaseMQTT, type MQTTMessage, retryWhenOnline } from '../base';

/** The debounce delay and maximum wait, in milliseconds, for a competition's live updates. */
const DEBOUNCE_DELAY = 1000;
const LONGEST = 5000;
/**
 * Delay and maximum wait for stat counts, which are passed on from the messages themselves.
 */
const COUNTING = 500;
const LONGEST_COUNTING = 2000;

/**
 * The pending load of one competition. Its scopes grow with each message until the debouncer
 * fires.
 */
interface Reload {
  debouncer: Debouncer;
  /** Null for everything. */
  scopes: Set<DenormalizedCompetitionScope> | null;
}

/** Handles live updates of competitions. */
export class CompetitionsMQTT extends BaseMQTT {
  /**
   * The default is a load of the whole competition. The calls below pass their own action with the
   * id, for some scopes or a single match.
   */
  private readonly load = retryWhenOnline<string, APIResponse>(this.services, (id) =>
    this.services.competitions.competition.loadCompetitionById(id),
  );
  private readonly reloads = new Map<string, Reload>();
  /** The latest stat counts of each set. */
  private readonly counts = new Map<string, StatSummaryUpdate>();
  private readonly counting = new Debouncer(() => this.takeCounts(), COUNTING, LONGEST_COUNTING);

  override async init(): Promise<void> {
    this.gateway.register('load_competition', (message) => this.onLoadCompetition(message));
    this.gateway.register('load_match', (message) => this.onLoadMatch(message));
    this.gateway.register('unload_match', (message) => this.onUnloadMatch(message));
    this.gateway.register('load_score', (message) => this.onLoadScore(message));
    this.gateway.register('delete_competition', (message) => this.onDeleteCompetition(message));
    this.gateway.register('update_stat_summary', (message) => this.onUpdateStatSummary(message));
    this.gateway.register('connected', () => this.services.competitions.score.deliverAll());
  }

  private async onLoadCompetition({ payload }: MQTTMessage<'load_competition'>): Promise<void> {
    const { competition_id: id, scopes } = payload;
    if (!id) return;
    const reload = this.reloads.get(id) ?? {
      debouncer: new Debouncer(() => this.reload(id), DEBOUNCE_DELAY, LONGEST),
      scopes: new Set(),
    };
    this.reloads.set(id, reload);
    // A message without scopes asks for everything, and null then stays, because the optional call
    // below adds nothing to it. Messages with scope A, with none and with scope B thus end in a
    // whole load.
    if (!scopes?.length) reload.scopes = null;
    for (const scope of scopes ?? []) reload.scopes?.add(scope);
    reload.debouncer.call();
    await this.services.app.refreshHomeOnShow();
  }

  private reload(id: string): void {
    const { scopes = null } = this.reloads.get(id) ?? {};
    // Removed before the load starts, so a message that arrives during the load opens a new entry
    // and causes another load.
    this.reloads.delete(id);
    const { competition } = this.services.competitions;
    void this.load(id, () =>
      competition.loadCompetitionById(id, undefined, scopes ? [...scopes] : undefined),
    );
  }

  private async onLoadMatch({ payload }: MQTTMessage<'load_match'>): Promise<void> {
    const { match_id: id } = payload;
    // A message without a `competition_id` is ignored here.
    if (id && 'competition_id' in payload)
      await this.load(payload.competition_id, () => this.services.competitions.match.loadMatchById(id));
  }

  private async onUnloadMatch({ payload }: MQTTMessage<'unload_match'>): Promise<void> {
    const { match_id: matchId } = payload;
    if (!matchId) return;
    const { competitions, meets } = this.states;
    const competition =
      'competition_id' in payload ? competitions.getCompetitionById(payload.competition_id) : undefined;
    const meet = 'meet_id' in payload ? meets.getByMeetId(payload.meet_id) : undefined;
    // One action for both lists, so that observers react once. The arrays are replaced, not
    // changed in place.
    runInAction(() => {
      if (competition) competition.matches = competition.matches.filter(({ id }) => id !== matchId);
      if (meet) meet.matches = meet.matches.filter(({ id }) => id !== matchId);
    });
    await this.services.navigation.popByUrlFragment(matchId);
  }

  /** The message carries the whole set, so that a point shows on all devices without a reload. */
  private async onLoadScore({ payload }: MQTTMessage<'load_score'>): Promise<void> {
    const { match_id: matchId, score: record } = payload;
    if (!matchId || !record) return;
    const { score } = this.services.competitions;
    const match =
      'competition_id' in payload
        ? score.findMatch(matchId, null, payload.competition_id)
        : score.findMatch(matchId, payload.meet_id);
    if (!match) return;
    // Loads that are already in flight predate this update.
    const { responses } = this.states.competitions;
    // Takes a new request number for the match. If a load was sent as 41 and this update gets 42,
    // `isMatchStale` is true for the load, since 41 is below 42.
    responses.acceptMatch(matchId);
    responses.invalidate(record.id);
    runInAction(() => score.takeScore(match, record));
  }

  private async onDeleteCompetition({ payload }: MQTTMessage<'delete_competition'>): Promise<void> {
    if (payload.competition_id) await this.services.competitions.unloadCompetition(payload.competition_id);
  }

  private async onUpdateStatSummary({ payload }: MQTTMessage<'update_stat_summary'>): Promise<void> {
    if (!payload.score_id) return;
    const newest = this.counts.get(payload.score_id);
    // Messages can arrive out of order: after timestamp 20, one with 10 is dropped. With equal
    // timestamps the later arrival wins.
    if (!newest || payload.timestamp >= newest.timestamp) this.counts.set(payload.score_id, payload);
    this.counting.call();
  }

  private takeCounts(): void {
    for (const update of this.counts.values()) this.services.competitions.stat.takeUpdate(update);
    // Emptied so that the next batch does not pass on the same counts again.
    this.counts.clear();
  }
}
