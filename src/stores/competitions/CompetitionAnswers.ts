import { ServerAnswers, type Wire } from '../base';

/** The parts of a competition that can be asked for by themselves, by their key in answers. */
const PARTS = ['teams', 'team_members', 'matches', 'results'];
const REST = 'rest';

/** Some answers bring all of a competition, others a part of it or a single match. */
export class CompetitionAnswers extends ServerAnswers<string> {
  /** By competition and part, when the answer was asked for that is held. */
  private readonly parts = new Map<string, Record<string, number>>();
  /** By match, when something newer came of it alone. */
  private readonly matches = new Map<string, number>();

  isMatchOld(matchId: string, asked: number): boolean {
    return asked < (this.matches.get(matchId) ?? 0);
  }

  /** Something was heard of this match alone. */
  noteMatch(matchId: string, asked = this.ask()): void {
    this.matches.set(matchId, asked);
  }

  /** The parts of which nothing newer is held. */
  news(record: Wire, asked: number): Wire {
    const askedAt = this.parts.get(record.id) ?? {};
    this.parts.set(record.id, askedAt);
    const partOf = (key: string) => (PARTS.includes(key) ? key : REST);
    const isNew = (part: string) => asked >= (askedAt[part] ?? 0);
    const news = Object.entries(record).filter(([key]) => key === 'id' || isNew(partOf(key)));
    for (const part of new Set(Object.keys(record).map(partOf))) if (isNew(part)) askedAt[part] = asked;
    const isWhole = PARTS.every((part) => part in record) && news.length === Object.keys(record).length;
    // A hash stands for everything, so it may not come with less.
    return { ...Object.fromEntries(news), hash: (isWhole && record.hash) || '' };
  }
}
