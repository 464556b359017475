import {
  MeetParticipantType,
  type MeetParticipantRecord,
  type MeetParticipantStatus,
  type MeetRecord,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import type { Client } from '../testing.ts';

const TENNIS = 2;
const HO_CHI_MINH_CITY = 1;
const HOUR = 3600;

/** Creates a public, auto-approving tennis meet tomorrow with three spots. */
export async function newMeet(host: Client, about: object = {}): Promise<MeetRecord> {
  const { status, body } = await host.post('/meets', {
    start_datetime: clock.now() + 24 * HOUR,
    duration: 2 * HOUR,
    community_id: HO_CHI_MINH_CITY,
    sport_id: TENNIS,
    num_players: 3,
    auto_approval: true,
    allow_plus_one: true,
    ...about,
  });
  if (status !== 200) throw new Error(`No meet: ${status} ${JSON.stringify(body)}`);
  return body;
}

/** Sends an RSVP and returns the resulting entry. */
export async function answer(
  person: Client,
  meetId: number,
  status: MeetParticipantStatus,
  more: object = {},
): Promise<MeetParticipantRecord> {
  const entry = { ref_type: MeetParticipantType.User, ref_id: person.id, status, ...more };
  return (await person.post(`/meets/${meetId}/participants`, entry)).body;
}
