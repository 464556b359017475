import {
  type MeetParticipantRecord,
  PaymentTransactionContextType,
  PaymentTransactionReferenceType,
} from '../../contract';
import type { ApiUser } from './user';

const [PICKLEBALL, LOS_ANGELES] = [36, 4];
const [USER, RESERVED] = [1, 2];
const APPROVED = 1;

/** Tomorrow's pickleball meet of the host, the `players` and reserved spots named "Guest 1", "Guest 2" and so on. */
export async function createMatchMeet(
  host: ApiUser,
  { guests = 3, players = [] as ApiUser[], fields = {} } = {},
): Promise<number> {
  const { id } = await host.send('POST', '/meets', {
    name: 'Evening doubles',
    sport_id: PICKLEBALL,
    community_id: LOS_ANGELES,
    start_datetime: Math.floor(Date.now() / 1000) + 86400,
    duration: 7200,
    num_players: 40,
    host_status: APPROVED,
    auto_approval: true,
    ...fields,
  });
  const path = `/meets/${id}/participants`;
  for (const player of players)
    await player.send('POST', path, { ref_type: USER, ref_id: player.id, status: APPROVED });
  for (let guest = 1; guest <= guests; guest++)
    await host.send('POST', path, {
      ref_type: RESERVED,
      status: APPROVED,
      external_reference: { name: `Guest ${guest}` },
    });
  return id;
}

export const PIXEL =
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';

/** Adds the player's receipt to their entry in the meet, which it returns. */
export async function sendReceipt(payer: ApiUser, meetId: number): Promise<MeetParticipantRecord> {
  const { participants } = await payer.send('GET', `/meets/${meetId}`);
  const own = participants.find((entry: MeetParticipantRecord) => entry.reference_id === payer.id);
  await payer.send('PUT', '/payments/transactions', {
    context_type: PaymentTransactionContextType.Meet,
    context_id: String(meetId),
    reference_type: PaymentTransactionReferenceType.MeetParticipant,
    reference_id: own.id,
    receipt_file_type: 'image/png',
    receipt_file_b64: PIXEL,
  });
  return own;
}

/** Stores a round robin with rotating partners for everybody in the meet. */
export async function generateRounds(host: ApiUser, meetId: number, courts = 1): Promise<any[]> {
  const { participants } = await host.send('GET', `/meets/${meetId}`);
  const { matches } = await host.send('POST', `/meets/${meetId}/matches/generate`, {
    scheme: 'ROTATING_PARTNERS',
    sublocations: Array.from({ length: courts }, (_, court) => court),
    participant_ids: participants.map(({ id }: { id: number }) => id),
    persist: true,
  });
  return matches;
}

export const enterScore = (scorer: ApiUser, match: any, team1_score: number, team2_score: number) =>
  scorer.send('PUT', `/competitions/scores/${match.scores[0].id}`, { team1_score, team2_score });
