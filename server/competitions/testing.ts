import { CompetitionStatus, type CompetitionRecord } from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import type { Client } from '../testing.ts';

const TENNIS = 2;
const HO_CHI_MINH_CITY = 1;
const DAY = 86400;

export type Whole = Required<CompetitionRecord>;

/** A public tennis competition next week, open for registration, with this format. */
export async function newCompetition(admin: Client, format: object, about: object = {}): Promise<Whole> {
  const start_datetime = clock.now() + 7 * DAY;
  const { status, body } = await admin.post('/competitions', {
    name: 'Spring cup',
    community_id: HO_CHI_MINH_CITY,
    sport_id: TENNIS,
    start_datetime,
    duration: DAY,
    registration_start: clock.now() - DAY,
    registration_deadline: start_datetime - DAY,
    participant_max_count: 64,
    ...about,
  });
  if (status !== 200) throw new Error(`No competition: ${status} ${JSON.stringify(body)}`);
  await admin.put(`/competitions/${body.id}/matches/format`, format);
  await admin.put(`/competitions/${body.id}/status`, { status: CompetitionStatus.Open });
  return load(admin, body.id);
}

export const load = async (client: Client, id: string): Promise<Whole> =>
  (await client.get(`/competitions/${id}`)).body;
