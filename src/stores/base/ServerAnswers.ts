import type { APIResponse } from '~/common/http';

/**
 * Tells which answers of the server are news. Answers overtake each other; and one to a question from before a change
 * may not know of the change, so that taking it over would undo what the user sees.
 */
export class ServerAnswers<Id> {
  /** Counts questions and changes. */
  private moment = 0;
  /** What was asked for earlier is old. */
  private readonly since = new Map<Id, number>();
  /** How many changes wait for an answer, and whether news were passed over meanwhile. */
  private readonly changing = new Map<Id, { count: number; hasMissed: boolean }>();

  /** To be called when a question is sent; by the result its answer is told from others. */
  ask(): number {
    return ++this.moment;
  }

  isOld(id: Id, asked: number): boolean {
    return asked < (this.since.get(id) ?? 0);
  }

  /** The answer to that question is held now. */
  note(id: Id, asked: number): void {
    this.since.set(id, asked);
  }

  /** Forgets what the answers on their way will say of this object: it is gone, or was changed. */
  drop(id: Id): void {
    this.note(id, this.ask());
  }

  isChanging(id: Id): boolean {
    return this.changing.has(id);
  }

  /** News of what is being changed are passed over; the end of the change makes up for them. */
  passesOver(id: Id): boolean {
    const change = this.changing.get(id);
    if (change) change.hasMissed = true;
    return change !== undefined;
  }

  /** Sends a change. One that is refused or unanswered leaves open what the server has, so that calls for a reload. */
  async change(id: Id, send: () => Promise<APIResponse>, reload: () => unknown): Promise<APIResponse> {
    const change = this.changing.get(id) ?? { count: 0, hasMissed: false };
    change.count += 1;
    this.changing.set(id, change);
    const response = await send();
    change.count -= 1;
    this.drop(id);
    if (!change.count) this.changing.delete(id);
    const hasMissed = !change.count && change.hasMissed;
    if (!response.isOutdated && (hasMissed || !response.isSuccess)) reload();
    return response;
  }
}
