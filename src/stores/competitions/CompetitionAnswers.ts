import type { Wire } from '../base';

/** The parts of a competition that can be asked for by themselves, by their key in answers. */
const PARTS = ['teams', 'team_members', 'matches', 'results'];
const REST = 'rest';

interface Past {
  /** How many changes wait for an answer. */
  changes: number;
  /** Answers to earlier questions may not know of the last change. */
  changedAt: number;
  /** By part, when the answer was asked for that is held. */
  askedAt: Record<string, number>;
  /** News were passed over during the change. */
  hasMissed: boolean;
}

/**
 * Tells what of an answer is news. Answers overtake each other, some bring all of a competition and some a part; and
 * one to a question from before a change would undo what the user sees.
 */
export class CompetitionAnswers {
  /** Counts questions and changes. */
  private moment = 0;
  private readonly pasts = new Map<string, Past>();
  /** By match, when something newer came of it alone. */
  private readonly matches = new Map<string, number>();

  /** To be called when a question is sent; its answer is sorted by the result. */
  ask(): number {
    return ++this.moment;
  }

  /** While a change waits for its answer, news are passed over; `end` tells that they were. */
  isMissing(id: string): boolean {
    const past = this.past(id);
    if (past.changes) past.hasMissed = true;
    return past.changes > 0;
  }

  /** Whether the answer may not know of a change, or of something newer that came of the match alone. */
  isOld(id: string, matchId: string | null, asked: number): boolean {
    const newest = matchId === null ? 0 : (this.matches.get(matchId) ?? 0);
    return asked < Math.max(this.past(id).changedAt, newest);
  }

  /** Something was heard of this match alone. */
  noteMatch(matchId: string, asked = this.ask()): void {
    this.matches.set(matchId, asked);
  }

  /** The parts of which nothing newer is held. */
  news(record: Wire, asked: number): Wire {
    const { askedAt } = this.past(record.id);
    const partOf = (key: string) => (PARTS.includes(key) ? key : REST);
    const isNew = (part: string) => asked >= (askedAt[part] ?? 0);
    const news = Object.entries(record).filter(([key]) => key === 'id' || isNew(partOf(key)));
    for (const part of new Set(Object.keys(record).map(partOf))) if (isNew(part)) askedAt[part] = asked;
    const isWhole = PARTS.every((part) => part in record) && news.length === Object.keys(record).length;
    // A hash stands for everything, so it may not come with less.
    return { ...Object.fromEntries(news), hash: (isWhole && record.hash) || '' };
  }

  /** Forgets what the answers on their way will say of this competition: it is gone. */
  drop(id: string): void {
    this.past(id).changedAt = this.ask();
  }

  begin(id: string): void {
    this.past(id).changes += 1;
  }

  /** True when the competition must be loaded again, since news were passed over. */
  end(id: string): boolean {
    const past = this.past(id);
    past.changes -= 1;
    past.changedAt = this.ask();
    if (past.changes || !past.hasMissed) return false;
    past.hasMissed = false;
    return true;
  }

  private past(id: string): Past {
    const past = this.pasts.get(id) ?? { changes: 0, changedAt: 0, askedAt: {}, hasMissed: false };
    this.pasts.set(id, past);
    return past;
  }
}
