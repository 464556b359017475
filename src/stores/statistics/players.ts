import type { MatchSummaryPlayerRecord } from 'contract';
import { records } from '../base';

/** Who played on a side. A guest has a name and no profile; statistics know each by the entry (`contextId`). */
export const playersOf = <Name extends string>(name: Name) => records<MatchSummaryPlayerRecord, Name>(name);
