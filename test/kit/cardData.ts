import {
  CompetitionParticipantStatus,
  CompetitionPrivacy,
  CompetitionStatus,
  MeetParticipantStatus,
  MeetParticipantType,
  MeetPrivacy,
  PICKLEBALL_SPORT_ID,
} from 'contract';
import { sportsById } from 'contract/catalogue';
import stores from '~/stores';
import { competition, match, member, participant as entrant, team } from '../records/competitions';
import { meet, participant } from '../records/meets';

const ME = 7;
const HOUR = 3600;
const BADMINTON = 1;
const BASKETBALL = 8;

const now = Math.floor(Date.now() / 1000);
const times = <T>(count: number, make: (index: number) => T) =>
  Array.from({ length: count }, (_, i) => make(i));

const SHIRTS = ['#e5484d', '#f5a524', '#2f9e62', '#1479d6', '#138f8a', '#6b4fd0'];
const face = (index: number) =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 40"><path fill="#f6d3b8" d="M0 0h40v40H0z"/>` +
      `<circle cx="20" cy="17" r="8" fill="#96613c"/><path fill="${SHIRTS[index % 6]}" d="M6 40a14 13 0 0 1 28 0z"/></svg>`,
  )}`;

const playing = (count: number) =>
  times(count, (index) => participant({ id: index + 1, reference_id: 20 + index, is_host: index === 0 }));

/** Fills the stores with sample players, clubs, meets and competitions. */
export function holdCardData(): void {
  const { competitions, groups, meets, players, user } = stores.states;
  user.userId = ME;
  const names = ['Ngọc Lan', 'Duy Nguyễn', 'Minh Khoa', 'Nur Aisyah', 'Tom Becker', 'Hà Vy', 'Mai Phương'];
  players.merge(
    names.map((name, index) => ({
      user_id: 20 + index,
      name,
      gender: 'F',
      age_group: 'A',
      image_url: face(index),
    })) as never,
  );
  groups.merge([
    {
      id: 1,
      name: 'Tao Đàn Smash Club',
      sport_id: PICKLEBALL_SPORT_ID,
      sport_level_id: sportsById.get(PICKLEBALL_SPORT_ID)!.levels[2]!.id,
      user: { user_id: ME, status: 1 },
    },
    { id: 2, name: 'Hội cầu lông sáng thứ Bảy công viên Lê Văn Tám', sport_id: BADMINTON },
  ]);

  const location = { name: 'Tao Đàn Sports Club' } as never;
  const common = { sport_id: PICKLEBALL_SPORT_ID, location, groups: [{ groupId: 1, groupTagIds: [] }] };
  meets.merge([
    meet({
      ...common,
      id: 1,
      reference_code: 'BCD231',
      name: 'Thursday Night Doubles',
      num_players: 16,
      participants: playing(7),
    }),
    meet({
      id: 2,
      reference_code: 'BCD232',
      name: 'Cầu lông sau giờ làm cho người mới chơi lại',
      sport_id: BADMINTON,
      privacy: MeetPrivacy.Private,
      start_datetime: now + 60,
      num_players: 6,
      participants: [
        ...playing(4),
        participant({ id: 11, reference_type: MeetParticipantType.PlusOne, reference_id: 21 }),
        participant({ id: 12, reference_type: MeetParticipantType.Reserved, reference_id: null }),
        participant({ id: 13, reference_id: ME, status: MeetParticipantStatus.Invited }),
      ],
    }),
  ]);

  const own = entrant({ id: 'me', reference_id: ME });
  competitions.merge([
    competition({
      id: 'open',
      name: 'Tết Cup Mixed Doubles',
      sport_id: PICKLEBALL_SPORT_ID,
      teams: times(12, (index) => team({ id: `t${index}` })),
    }),
    competition({
      id: 'started',
      name: 'Tết Cup Mixed Doubles',
      sport_id: PICKLEBALL_SPORT_ID,
      status: CompetitionStatus.Started,
      participants: [own],
      teams: [team({ name: 'Linh & Khoa' }), team({ id: 't2' })],
      team_members: [member({ competition_participant_id: 'me' })],
      matches: times(3, (index) => match({ id: `x${index}` })),
    }),
    competition({
      id: 'private',
      name: 'Saigon Ballers Winter League',
      sport_id: BASKETBALL,
      privacy: CompetitionPrivacy.Private,
      registration_start: now + 6 * 24 * HOUR,
      participants: [entrant({ id: 'me', reference_id: ME, status: CompetitionParticipantStatus.Invited })],
      teams: [],
      team_members: [],
    }),
  ]);
}
