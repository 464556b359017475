import { compareShallow, computed, observable, observableRef, runInAction } from 'mobx';
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { time } from '~/common/timings';
import { BaseState, type Wire } from '../base';
import { Competition } from './Competition';
import { CompetitionResponseGuard } from './CompetitionResponseGuard';

const byStart = (a: Competition, b: Competition) => a.startDateTime - b.startDateTime;

/** The one place where competitions are held. */
export class CompetitionsState extends BaseState {
  /** Replaced whole when a competition comes or goes. */
  @observableRef private accessor byId: ReadonlyMap<string, Competition> = new Map();
  /** The competition that is being created or edited. */
  @observableRef accessor draftCompetition: Competition | null = null;
  /** When the user's own competitions were loaded last; 0 until the first time. */
  @observable accessor lastUserRetrieved = 0;
  /** The same of the community's competitions. */
  @observable accessor lastFilteredRetrieved = 0;
  responses = new CompetitionResponseGuard();

  /** The earliest first. */
  @computed({ keepAlive: true, equals: compareShallow }) get competitions(): readonly Competition[] {
    return [...this.byId.values()].sort(byStart);
  }

  /** What concerns the user and is not over. */
  @computed({ equals: compareShallow }) get currentCompetitions(): readonly Competition[] {
    return this.competitions.filter((competition) => competition.isCurrent);
  }

  getCompetitionById(id: string): Competition | undefined {
    return this.byId.get(id);
  }

  /**
   * Takes over records of the server. A held competition stays the same object, and is read again only when its hash
   * has changed or `force` is set.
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

  /** A competition that was saved for the first time. */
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
      const byId = new Map(
        competitions.map((copy) => [copy.id as string, new Competition(this.states, copy)]),
      );
      runInAction(() => (this.byId = byId));
    });
    return super.offlineLoad();
  }
}
