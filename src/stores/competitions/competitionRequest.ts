import type { Wire } from '../base';
import type { Competition } from './Competition';

/** What has calls of its own, or only the server knows. Of a big competition it is nearly everything. */
const UNSENT = {
  hash: undefined,
  access_token: undefined,
  participants: undefined,
  teams: undefined,
  team_members: undefined,
  matches: undefined,
  results: undefined,
  media: undefined,
  awards: undefined,
  status_history: undefined,
  stat_line: undefined,
};

export const competitionRequest = (competition: Competition): Wire => ({
  ...competition.toJSON(),
  ...UNSENT,
});
