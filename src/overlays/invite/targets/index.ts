/*
 * Turns the context string of an invitation into the object that handles it, so that callers
 * depend on InviteTarget and not on the separate classes.
 */
import { ChannelTarget } from './ChannelTarget';
import { ClubTarget } from './ClubTarget';
import { CompetitionTarget } from './CompetitionTarget';
import { DraftMeetTarget } from './DraftMeetTarget';
import { DraftTeamTarget } from './DraftTeamTarget';
import type { InviteTarget } from './InviteTarget';
import { MeetTarget } from './MeetTarget';
import { TeamTarget } from './TeamTarget';

export type { InviteTab, InviteTarget, Picks } from './InviteTarget';

const TARGETS = new Map<string, new (id: string, teamId?: string) => InviteTarget>([
  ['groups', ClubTarget],
  ['channels', ChannelTarget],
  ['meets', MeetTarget],
  ['upsert-meet', DraftMeetTarget],
  ['competitions', CompetitionTarget],
  ['competition-team', TeamTarget],
  ['competition-create-team', DraftTeamTarget],
]);

export function createTarget(context: string, id: string, teamId?: string): InviteTarget | undefined {
  // An unknown context finds no class, so the result is undefined and nothing is constructed. The
  // teamId is handed to whichever class is found.
  const Target = TARGETS.get(context);
  return Target && new Target(id, teamId);
}
