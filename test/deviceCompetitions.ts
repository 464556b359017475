import { CompetitionStatus, CompetitionTeamStatus } from 'contract';
import type { Competition } from '~/stores/competitions';
import type { Device } from './devices';

const DAY = 86_400;

export const held = ({ states }: Pick<Device, 'states'>, id: string): Competition =>
  states.competitions.getCompetitionById(id)!;

/** A competition next week, set up by its organiser in the app and open for registration. */
export async function organise(organiser: Device, settings: Partial<Competition>): Promise<string> {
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

/** Confirmed teams of these names, distributed over the pools. */
export async function enterTeams(organiser: Device, id: string, names: readonly string[]): Promise<void> {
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
