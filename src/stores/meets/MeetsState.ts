import { compareShallow, computed, observable, observableRef, runInAction } from 'mobx';
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { getCurrentTimestamp } from '~/common/time';
import { time } from '~/common/timings';
import { BaseState, StaleResponseGuard, type Wire } from '../base';
import { MeetMatch } from './matches/MeetMatch';
import { Meet } from './Meet';

interface Copy {
  meets?: Wire[];
  /** By meet. Earlier versions had none. */
  matches?: [meetId: number, Wire[]][];
}

const matchesOf = ({ id, matches }: Meet) => [id, matches.map((match) => match.toJSON())];

/** The cache of all meets. */
export class MeetsState extends BaseState {
  /** Replaced when a meet is added or removed. */
  @observableRef private accessor byId: ReadonlyMap<number, Meet> = new Map();
  /** The meet that is being created or edited. */
  @observableRef accessor draftMeet: Meet | null = null;
  /** When the user's own meets were last loaded; 0 before the first load. */
  @observable accessor lastUserRetrieved = 0;
  override offlineLoaded = false;
  responses = new StaleResponseGuard<number>();

  /** In insertion order. */
  @computed({ keepAlive: true }) get meets(): readonly Meet[] {
    return [...this.byId.values()];
  }

  @computed get userMeets(): readonly Meet[] {
    return this.meets.filter((meet) => meet.concernsUser);
  }

  /** Soonest first. */
  @computed({ equals: compareShallow }) get currentMeets(): readonly Meet[] {
    const { now } = this.states.app;
    // Each start is read once, not in every comparison.
    return this.userMeets
      .filter((meet) => meet.endDateTime >= now)
      .map((meet) => ({ meet, start: meet.startDateTime }))
      .sort((a, b) => a.start - b.start)
      .map(({ meet }) => meet);
  }

  /** The past meets that the user took part in, latest first. */
  @computed({ equals: compareShallow }) get pastMeets(): readonly Meet[] {
    const { now } = this.states.app;
    return this.userMeets
      .filter((meet) => meet.endDateTime < now && meet.userParticipant && !meet.userParticipant.isMaybe)
      .toSorted((a, b) => b.startDateTime - a.startDateTime);
  }

  getByMeetId(id: number | string | null | undefined): Meet | undefined {
    return this.byId.get(Number(id));
  }

  /** The cached meet if it is one of the user's, which live updates keep current. */
  getUserMeet(id: number): Meet | undefined {
    const meet = this.getByMeetId(id);
    return meet?.concernsUser ? meet : undefined;
  }

  getByMeetRef(referenceCode: string): Meet | undefined {
    const code = referenceCode.toUpperCase();
    return this.meets.find((meet) => meet.referenceCode.toUpperCase() === code);
  }

  getMeetsByGroupId(groupId: number | string): Meet[] {
    return this.meets.filter((meet) => meet.groups.some((link) => link.groupId === Number(groupId)));
  }

  /**
   * Merges server records. A cached meet keeps its identity, and is updated only if its hash has changed or
   * `force` is set. With `replaceAll`, meets missing from the records are dropped, unless there are no
   * records.
   */
  @time('STATES: meets.merge')
  merge(records: readonly Wire[] | null | undefined, force = false, replaceAll = false): Meet[] {
    if (!records?.length) return [];
    const merged = runInAction(() => {
      const left = new Map(replaceAll ? [] : this.byId);
      const found: Meet[] = [];
      for (const record of records) {
        if (record.deleted_at) {
          left.delete(record.id);
          continue;
        }
        let meet = this.byId.get(record.id) ?? left.get(record.id);
        if (!meet) meet = new Meet(this.states, record);
        else if (force || (record.hash && record.hash !== meet.hash)) meet.parseJson(record);
        left.set(record.id, meet);
        found.push(meet);
      }
      this.hold(left);
      return found;
    });
    void this.offlineSave();
    return merged;
  }

  remove(id: number): void {
    const left = new Map(this.byId);
    left.delete(id);
    this.responses.invalidate(id);
    runInAction(() => this.hold(left));
    void this.offlineSave();
  }

  override async reset(): Promise<void> {
    this.responses = new StaleResponseGuard<number>();
    runInAction(() => {
      this.byId = new Map();
      this.lastUserRetrieved = 0;
    });
  }

  /** Omits meets that are over. */
  override async offlineSave(): Promise<void> {
    Storage.locals.saveCopy(LocalsStorageKeys.MeetsState, () => {
      const now = getCurrentTimestamp();
      const left = this.meets.filter((meet) => meet.endDateTime > now);
      const drawn = left.filter((meet) => meet.matches.length);
      return { meets: left.map((meet) => this.copyOf(meet)), matches: drawn.map(matchesOf) };
    });
  }

  /**
   * Omits unconfirmed participant changes: they may never reach the server, so they must not survive a
   * restart.
   */
  private copyOf(meet: Meet): Wire {
    const copy = meet.toJSON();
    return this.responses.isChanging(meet.id)
      ? { ...copy, participants: meet.rawValue('participants') }
      : copy;
  }

  @time('STATES: meets.offlineLoad')
  override offlineLoad(): Promise<void> {
    this.restore<Copy>(LocalsStorageKeys.MeetsState, ({ meets, matches = [] }) => {
      if (!meets) return;
      const byId = new Map(this.restored(Meet, meets).map((meet) => [meet.id, meet]));
      for (const [id, records] of matches) {
        const meet = byId.get(id);
        if (meet) meet.matches = this.restored(MeetMatch, records);
      }
      runInAction(() => (this.byId = byId));
    });
    return super.offlineLoad();
  }

  /** Notifies observers of the list only if a meet was added or removed. */
  private hold(left: ReadonlyMap<number, Meet>): void {
    const isSame = left.size === this.byId.size && [...left.keys()].every((id) => this.byId.has(id));
    if (!isSame) this.byId = left;
  }
}
