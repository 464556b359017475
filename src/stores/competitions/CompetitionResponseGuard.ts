import { StaleResponseGuard, type Wire } from '../base';

/** The parts of a competition that can be requested separately, by their key in responses. */
const PARTS = ['teams', 'team_members', 'matches', 'results'];
const REST = 'rest';

/** Some responses carry all of a competition, others a part of it or a single match. */
export class CompetitionResponseGuard extends StaleResponseGuard<string> {
  /** By competition and part, the request whose response was applied last. */
  private readonly parts = new Map<string, Record<string, number>>();
  /** Per match, the request number of its latest single-match update. */
  private readonly matches = new Map<string, number>();

  isMatchStale(matchId: string, request: number): boolean {
    return request < (this.matches.get(matchId) ?? 0);
  }

  /** An update of this match alone was applied. */
  acceptMatch(matchId: string, request = this.startRequest()): void {
    this.matches.set(matchId, request);
  }

  /** The record without the parts for which something newer is cached. */
  freshParts(record: Wire, request: number): Wire {
    const applied = this.parts.get(record.id) ?? {};
    this.parts.set(record.id, applied);
    const partOf = (key: string) => (PARTS.includes(key) ? key : REST);
    const isNew = (part: string) => request >= (applied[part] ?? 0);
    const fresh = Object.entries(record).filter(([key]) => key === 'id' || isNew(partOf(key)));
    for (const part of new Set(Object.keys(record).map(partOf))) if (isNew(part)) applied[part] = request;
    const isWhole = PARTS.every((part) => part in record) && fresh.length === Object.keys(record).length;
    // The hash covers the whole record, so it is cleared when parts were dropped or are missing.
    return { ...Object.fromEntries(fresh), hash: (isWhole && record.hash) || '' };
  }
}
