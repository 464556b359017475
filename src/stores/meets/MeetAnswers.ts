interface Sorted<T> {
  /** To be taken over. */
  news: T[];
  /** Meets to be asked for again. */
  again: number[];
}

/**
 * Tells which answers of the server are news. Answers overtake each other; and one to a question from before a change
 * may not know of the change, so that taking it over would undo what the user sees.
 */
export class MeetAnswers {
  /** Counts questions and changes. */
  private moment = 0;
  /** By meet: what was asked for earlier is old. */
  private readonly since = new Map<number, number>();
  /** By meet: how many changes wait for an answer, and whether news were passed over meanwhile. */
  private readonly changing = new Map<number, { count: number; hasMissed: boolean }>();

  /** To be called when a question is sent; its answer is sorted by the result. */
  ask(): number {
    return ++this.moment;
  }

  sort<T extends { id: number }>(records: readonly T[], asked: number): Sorted<T> {
    const sorted: Sorted<T> = { news: [], again: [] };
    for (const record of records) {
      const change = this.changing.get(record.id);
      if (change) change.hasMissed = true;
      else if (asked < (this.since.get(record.id) ?? 0)) sorted.again.push(record.id);
      else {
        this.since.set(record.id, asked);
        sorted.news.push(record);
      }
    }
    return sorted;
  }

  /** Forgets what the answers on their way will say of this meet: it is gone. */
  drop(meetId: number): void {
    this.since.set(meetId, this.ask());
  }

  begin(meetId: number): void {
    const change = this.changing.get(meetId) ?? { count: 0, hasMissed: false };
    change.count += 1;
    this.changing.set(meetId, change);
  }

  isChanging(meetId: number): boolean {
    return this.changing.has(meetId);
  }

  /** True when the meet must be loaded again, since news were passed over. */
  end(meetId: number): boolean {
    const change = this.changing.get(meetId);
    if (!change || --change.count) return false;
    this.changing.delete(meetId);
    this.since.set(meetId, this.ask());
    return change.hasMissed;
  }
}
