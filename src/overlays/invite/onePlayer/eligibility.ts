/*
 * Decides whether a player can be invited to an activity: the user must run it, it must not be
 * over or cancelled, and the player must have its sport and not be in it yet.
 */
import { CompetitionStatus, MeetStatus, MeetType } from 'contract';
import type { Competition } from '~/stores/competitions';
import type { Meet } from '~/stores/meets';
import type { Player } from '~/stores/players';
import { isOwnPlace } from '../targets/BaseMeetTarget';

type Invitee = Pick<Player, 'userId' | 'sportIds'>;

const RUNNING: readonly CompetitionStatus[] = [
  CompetitionStatus.Draft,
  CompetitionStatus.Open,
  CompetitionStatus.Started,
];

export const canInviteToMeet = (meet: Meet, { userId, sportIds }: Invitee): boolean =>
  meet.id > 0 &&
  meet.type === MeetType.Managed &&
  meet.userParticipant?.isHost === true &&
  !meet.isPast &&
  meet.status !== MeetStatus.Cancelled &&
  sportIds.includes(meet.sportId) &&
  !meet.participants.some((entry) => isOwnPlace(entry) && entry.referenceId === userId);

/**
 * Entries that are not users are skipped, so an equal referenceId on one of them does not exclude
 * the player. The entry's status plays no part.
 */
export const canInviteToCompetition = (competition: Competition, { userId, sportIds }: Invitee): boolean =>
  competition.userParticipant?.isAdmin === true &&
  RUNNING.includes(competition.status) &&
  sportIds.includes(competition.sportId) &&
  !competition.participants.some((entry) => entry.isUser && entry.referenceId === userId);
