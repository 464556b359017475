import { compareShallow, computed, observable, observableRef, runInAction } from 'mobx';
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { time } from '~/common/timings';
import { BaseState, type Wire } from '../base';
import { Competition } from './Competition';
import { CompetitionResponseGuard } from './CompetitionResponseGuard';

const byStart = (a: Competition, b: Competition) => a.startDateTime - b.startDateTime;

/** The cache of all competitions. */
export class CompetitionsState extends BaseState {
  /** Replaced when a competition is added or removed. */
  @observableRef private accessor byId: ReadonlyMap<string, Competition> = new Map();
  /** The competition that is being created or edited. */
  @observableRef accessor draftCompetition: Competition | null = null;
  /** When the user's own competitions were last loaded; 0 before the first load. */
  @observable accessor lastUserRetrieved = 0;
  /** When the community's competitions were last loaded. */
  @observable accessor lastFilteredRetrieved = 0;
  override offlineLoaded = false;
  responses = new CompetitionResponseGuard();

  /** The earliest first. */
  @computed({ keepAlive: true, equals: compareShallow }) get competitions(): readonly Competition[] {
    return [...this.byId.values()].sort(byStart);
  }

  /** The competitions that the user is involved in and that are not over. */
  @computed({ equals: compareShallow }) get currentCompetitions(): readonly Competition[] {
    return this.competitions.filter((competition) => competition.isCurrent);
  }

  getCompetitionById(id: string): Competition | undefined {
    return this.byId.get(id);
  }

  /**
   * Merges server records. A cached competition keeps its identity, and is updated only if its hash has
   * changed or `force` is set.
   */
  @time('STATES: competitions.merge')
  merge(records: readonly Wire[] | null | undefined, force = false): Competition[] {
    if (!records?.length) return [];
    const merged = runInAction(() => {
      const left = new Map(this.byId);
      const found = records.map((record) => {
        const held = left.get(record.id);
        if (held) return force || (record.hash && record.hash !== held.hash) ? held.parseJson(record) : held;
        const competition = new Competition(this.states, record);
        left.set(record.id, competition);
        return competition;
      });
      if (left.size !== this.byId.size) this.byId = left;
      return found;
    });
    void this.offlineSave();
    return merged;
  }

  /** Caches a newly created competition. */
  add(competition: Competition): void {
    runInAction(() => (this.byId = new Map(this.byId).set(competition.id, competition)));
    void this.offlineSave();
  }

  remove(id: string): void {
    this.responses.invalidate(id);
    if (!this.byId.has(id)) return;
    const left = new Map(this.byId);
    left.delete(id);
    runInAction(() => (this.byId = left));
    void this.offlineSave();
  }

  override async reset(): Promise<void> {
    this.responses = new CompetitionResponseGuard();
    runInAction(() => {
      this.byId = new Map();
      this.draftCompetition = null;
      this.lastUserRetrieved = 0;
      this.lastFilteredRetrieved = 0;
    });
  }

  override async offlineSave(): Promise<void> {
    Storage.locals.saveCopy(LocalsStorageKeys.CompetitionsState, () => ({
      competitions: this.currentCompetitions.map((competition) => competition.toJSON()),
    }));
  }

  @time('STATES: competitions.offlineLoad')
  override offlineLoad(): Promise<void> {
    this.restore<{ competitions?: Wire[] }>(LocalsStorageKeys.CompetitionsState, ({ competitions }) => {
      if (!competitions) return;
      const byId = new Map(this.restored(Competition, competitions).map((each) => [each.id, each]));
      runInAction(() => (this.byId = byId));
    });
    return super.offlineLoad();
  }
}
