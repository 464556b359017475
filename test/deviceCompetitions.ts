import {
  CompetitionParticipantReferenceType,
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  CompetitionStatus,
  CompetitionTeamStatus,
} from 'contract';
import type { Competition, CompetitionParticipant } from '~/stores/competitions';
import { eventually } from './app';
import type { Device } from './devices';

const DAY = 86_400;

export const held = ({ states }: Pick<Device, 'states'>, id: string): Competition =>
  states.competitions.getCompetitionById(id)!;

/** A competition next week, set up by its organiser in the app and open for registration. */
export async function organise(
  organiser: Pick<Device, 'states' | 'services'>,
  settings: Partial<Competition>,
): Promise<string> {
  const { competition, match } = organiser.services.competitions;
  const draft = organiser.services.competitions.generateNewCompetition();
  const start = Math.floor(Date.now() / 1000) + 7 * DAY;
  const { drawFormat, ...others } = settings;
  const times = { startDateTime: start, duration: DAY, registrationDeadline: start - DAY };
  Object.assign(draft, { name: 'Spring cup', ...times, ...others });
  const { body } = await competition.saveCompetition(draft);
  Object.assign(held(organiser, body.id), { drawFormat, ...others });
  await match.saveCompetitionMatchFormat(held(organiser, body.id));
  await competition.updateCompetitionStatus(CompetitionStatus.Open, body.id);
  return body.id;
}

/** Gives another device's user a role in the competition, such as `isReferee`. */
export async function addStaff(
  organiser: Device,
  id: string,
  { services, userId }: Device,
  roles: Partial<CompetitionParticipant>,
): Promise<void> {
  const { Approved } = CompetitionParticipantStatus;
  const { User } = CompetitionParticipantReferenceType;
  const { Spectator } = CompetitionParticipantRole;
  await services.competitions.competition.loadCompetitionById(id);
  await services.competitions.participant.addParticipant(id, User, userId, Approved, Spectator);
  await eventually(() => held(organiser, id).getParticipantOfUser(userId));
  const entry = organiser.edit(held(organiser, id).getParticipantOfUser(userId), {
    ...roles,
    status: Approved,
  });
  await organiser.services.competitions.participant.onUpdateParticipant(id, entry);
}

/** Confirmed teams of these names, distributed over the pools. */
export async function enterTeams(
  organiser: Pick<Device, 'states' | 'services'>,
  id: string,
  names: readonly string[],
): Promise<void> {
  const { team } = organiser.services.competitions;
  const { numGroups } = held(organiser, id);
  for (const [index, name] of names.entries()) {
    const { id: teamId } = (await team.createCompetitionTeam(id, name, null, [])).model!;
    const pool = 'ABCDEFGH'[index % numGroups];
    await team.updateCompetitionTeam(
      teamId,
      id,
      undefined,
      CompetitionTeamStatus.Confirmed,
      undefined,
      undefined,
      pool,
    );
  }
}
