/*
 * Plans four competitions in Ho Chi Minh City: a finished doubles cup, a singles draw and a club
 * contest that are still ahead, and a football league that is under way. Dates are worked out
 * relative to the world's present, then handed with their steps to `announce`, `enter` and
 * `start`. The steps of one competition are tied together by its key: `announce` remembers the new
 * id under it, and later steps look the id up, so the announcement needs the earliest date. The
 * club contest sends its requests itself and uses no key.
 */
import {
  CompetitionDrawFormatType as Draw,
  CompetitionMediaType,
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  CompetitionParticipantType,
  CompetitionReferenceType,
  CompetitionStatus,
  type Id,
} from '../../../contract/index.ts';
import { clubs } from '../../groups/index.ts';
import { Known } from '../../groups/seed/clubs.ts';
import {
  crowdOf,
  DAY,
  HO_CHI_MINH_CITY,
  HOUR,
  Sports,
  venueFor,
  weekdayAt,
} from '../../meets/seed/gathering.ts';
import type { World } from '../../world/World.ts';
import { addPicture, announce, contestOf, enter, reserveSpot, sidesOf } from './contest.ts';
import { start } from './playing.ts';

const { badminton, football } = Sports;
const RULES = 'Đánh 21 điểm, chạm 20 đều thì hơn 2. Đến trễ 10 phút xử thua.';

/**
 * Defaults for a badminton doubles contest: exactly two players per team, and entries close an
 * hour before the start. Callers spread the result first and put their own fields after it,
 * because the later value wins. `turn` is passed on to `venueFor` so that contests can ask for
 * different venues.
 */
const contest = (name: string, start_datetime: number, sport_id: number = badminton, turn = 0) => ({
  name,
  sport_id,
  community_id: HO_CHI_MINH_CITY,
  start_datetime,
  duration: 6 * HOUR,
  registration_deadline: start_datetime - HOUR,
  participant_min_size: 2,
  participant_max_size: 2,
  location: venueFor(HO_CHI_MINH_CITY, sport_id, turn),
});

/**
 * Six names with two players each take twelve people: Linh, Hạnh and the first ten of the crowd.
 * Linh and Hạnh come first in that list, so they form the first pair.
 */
const PAIRS = ['Cầu Vồng', 'Hai Lúa', 'Smash Bros Sài Gòn', 'Trà Đá', 'Lưới Cao', 'Bún Bò'];

/** Linh has won a cup, plays a singles draw next week, and watches Hạnh's football league. */
export function seedSaigonCompetitions(world: World): void {
  cityCup(world);
  singles(world);
  forTheTeam(world);
  footballLeague(world);
}

function cityCup(world: World): void {
  const [linh, hanh] = [world.person('linh'), world.person('hanh')];
  const begins = world.on(HO_CHI_MINH_CITY, -38, 8);
  // The organiser is split off from the crowd so that the same person is not also entered as a
  // player.
  const [admin, ...crowd] = crowdOf(world, HO_CHI_MINH_CITY, badminton, begins - 30 * DAY);
  const key = 'city cup';
  announce(world, {
    key,
    by: admin!,
    at: begins - 14 * DAY,
    about: contest('Cúp đôi Sài Gòn', begins),
    format: {
      draw_format: Draw.SingleElimination,
      third_place_match: true,
      rules: RULES,
      set_configurations: [{ label: 'Ván 1' }, { label: 'Ván 2' }, { label: 'Ván 3' }],
    },
    courts: ['Sân 1', 'Sân 2'],
  });
  // With the default pause of three hours, the sixth pair signs up 15 hours after the first, still
  // more than twelve days before the start. The announcement lies a day earlier, so the id is
  // known by then.
  enter(world, key, admin!, sidesOf(PAIRS, [linh, hanh, ...crowd], 2), begins - 13 * DAY);
  start(world, key, { by: admin!, from: begins });
  const ended = { status: CompetitionStatus.Ended };
  // The planned duration is six hours, so the cup is closed an hour after its planned end. The
  // pictures are added one after the other because `addPicture` derives each image from the number
  // of pictures that the competition already has.
  world.at(begins + 7 * HOUR, async () => {
    await world.as(admin!).put(`/competitions/${contestOf(world, key).id}/status`, ended);
    await addPicture(world, key, admin!, CompetitionMediaType.PrimaryCover);
    await addPicture(world, key, admin!, CompetitionMediaType.Media);
  });
}

/** A singles competition with one reserved spot. */
function singles(world: World): void {
  const [linh, hanh] = [world.person('linh'), world.person('hanh')];
  const { now } = world;
  const begins = world.on(HO_CHI_MINH_CITY, 8, 8);
  const crowd = crowdOf(world, HO_CHI_MINH_CITY, badminton, now - 20 * DAY);
  const key = 'singles';
  announce(world, {
    key,
    by: hanh,
    at: now - 9 * DAY,
    about: {
      ...contest('Giải đơn Sao Mai', begins, badminton, 1),
      participant_type: CompetitionParticipantType.SinglePlayer,
    },
    format: { draw_format: Draw.SingleElimination, rules: RULES },
    courts: ['Sân 1', 'Sân 2', 'Sân 3'],
  });
  // Linh and five others make six entrants, which takes a crowd of at least nine.
  const players = [linh, ...crowd.slice(4, 9)];
  // Each entry is a team of one that bears its player's name. Without mates, `enter` has no
  // invitations to accept and goes straight to the confirmation.
  const alone = players.map((player) => ({ name: player.name, players: [player] }));
  enter(world, key, hanh, alone, now - 8 * DAY, 5 * HOUR);
  world.at(now - 3 * DAY, async () => {
    const path = `/competitions/${contestOf(world, key).id}`;
    // No team name is passed, so `reserveSpot` creates only the participant. The team around it is
    // posted below, with the reserved spot as its one member.
    const spot = await reserveSpot(world, key, hanh, { name: 'Em họ của Hạnh', gender: 'M' });
    const { Approved } = CompetitionParticipantStatus;
    const members = [{ competitionParticipantId: spot, status: Approved }];
    await world.as(hanh).post(`${path}/teams`, { members });
  });
}

/** Restricted to members with the club's first-team tag. */
function forTheTeam(world: World): void {
  const hanh = world.person('hanh');
  // The club and its tag are looked up when this step runs, whereas `announce` would need the
  // finished details beforehand. The order is the same as there: create, set the format, then
  // open.
  world.at(world.now - 6 * DAY, async () => {
    const club = clubs.get(world.recall<Id>(`club ${Known.team}`))!;
    const [tag] = club.tags;
    const reference = { reference_type: CompetitionReferenceType.Group, reference_id: club.id };
    const about = contest('Nội bộ đội A', world.on(HO_CHI_MINH_CITY, 13, 18), badminton, 2);
    const { id } = await world.as(hanh).post<{ id: string }>('/competitions', {
      ...about,
      references: [{ ...reference, sub_reference: tag?.id ?? '' }],
    });
    const format = { draw_format: Draw.DoubleRoundRobin, rules: RULES };
    await world.as(hanh).put(`/competitions/${id}/matches/format`, format);
    await world.as(hanh).put(`/competitions/${id}/status`, { status: CompetitionStatus.Open });
  });
}

/** A half-played league, with goal stats per player. */
function footballLeague(world: World): void {
  const [linh, hanh] = [world.person('linh'), world.person('hanh')];
  const saturday = (weeksAgo: number) => weekdayAt(world, HO_CHI_MINH_CITY, 6, 16, weeksAgo);
  // Takes this week's Saturday only if its 16:00 start is more than two hours past. If it was just
  // an hour ago or still lies ahead, the league begins a week earlier, which leaves time for the
  // rounds that are already played.
  const begins = saturday(saturday(0) < world.now - 2 * HOUR ? 0 : 1);
  const key = 'football';
  // Seven days and three hours reach from the first Saturday at 16:00 to 19:00 on the next one,
  // when the last round is played.
  announce(world, {
    key,
    by: hanh,
    at: begins - 12 * DAY,
    about: {
      ...contest('Sân 5 cuối tuần', begins, football),
      notes: 'Hai lượt đầu đá thứ Bảy tuần đầu, lượt cuối đá thứ Bảy tuần sau. Mời cả nhà ra cổ vũ!',
      duration: 7 * DAY + 3 * HOUR,
      participant_min_size: 5,
      participant_max_size: 7,
      auto_approve_spectators: true,
    },
    format: { draw_format: Draw.SingleRoundRobin, rules: 'Hai hiệp 15 phút, thay người thoải mái.' },
    courts: ['Sân A', 'Sân B'],
  });
  const players = crowdOf(world, HO_CHI_MINH_CITY, football, begins - 20 * DAY);
  const names = ['Cơm Tấm FC', 'Bạc Xỉu United', 'Xóm Chùa', 'Kẹt Xe Rovers'];
  // Four teams of five need twenty people, and five is also the smallest team size allowed above.
  enter(world, key, hanh, sidesOf(names, players, 5), begins - 11 * DAY);
  world.at(begins - DAY, () =>
    world.as(linh).post(`/competitions/${contestOf(world, key).id}/participants`, {
      role: CompetitionParticipantRole.Spectator,
    }),
  );
  // Four teams that each meet once play three rounds, so two rounds leave the last one open.
  start(world, key, { by: hanh, from: begins, rounds: 2, hasStats: true });
}
