import type { MatchSummaryPlayerRecord } from 'contract';
import { records } from '../base';

/** The players on one side. A guest has a name but no profile. Stats refer to players by `contextId`. */
export const playersOf = <Name extends string>(name: Name) => records<MatchSummaryPlayerRecord, Name>(name);
