/*
 * Schedules hand-written meets in two towns, each showing a different situation: full, private,
 * paid, cancelled, under way and so on. Most go through `plan`, which remembers the meet under a
 * key, and `answers` or a later callback then finds it by that key. Ages such as `world.now - 3 *
 * DAY` order these steps, so a meet must be created before anybody answers. Within a town, people
 * are picked by fixed index from a crowd, which therefore has to be large enough.
 */
import {
  GroupType,
  GroupVisibility,
  MeetParticipantStatus,
  MeetParticipantType,
  MeetPrivacy,
  MeetSportLevelBasis,
  MeetSportLevelGateType,
  MeetFeeType,
  MeetType,
  PaymentMethod,
} from '../../../contract/index.ts';
import { clubs, isClubAdmin } from '../../groups/index.ts';
import { users } from '../../core/data/users.ts';
import type { Person, World } from '../../world/World.ts';
import {
  answers,
  crowdOf,
  DAY,
  decide,
  HO_CHI_MINH_CITY,
  HOUR,
  LOS_ANGELES,
  meetOf,
  plan,
  Sports,
  venueFor,
} from './gathering.ts';
import { liveMeetStart } from './played.ts';

const { Approved, Invited, Maybe } = MeetParticipantStatus;
const { PlusOne, Reserved } = MeetParticipantType;
const { Strict } = MeetSportLevelGateType;
const { badminton, football, golf, pickleball } = Sports;

/**
 * Spread this before any field that should differ, since it also sets the location and the number
 * of players.
 */
const sportAtVenue = (community: number, sport: number, num_players: number, turn = 0) => ({
  community_id: community,
  sport_id: sport,
  num_players,
  location: venueFor(community, sport, turn),
});

/** In Ho Chi Minh City, where Linh plays and Hạnh runs the badminton. */
export function aWeekWithLinh(world: World): void {
  const [linh, hanh] = [world.person('linh'), world.person('hanh')];
  const town = HO_CHI_MINH_CITY;
  const players = crowdOf(world, town, badminton);
  const pickleballers = crowdOf(world, town, pickleball).slice(0, 20);
  const start = (days: number, hour: number) => ({
    start_datetime: world.on(town, days, hour),
    duration: 2 * HOUR,
  });

  plan(world, 'full', hanh, world.now - 4 * DAY, {
    name: 'Đôi nâng cao',
    notes:
      'Dành cho các bạn đánh khá trở lên. Hai sân, xoay cặp sau mỗi ván. Tiền sân và cầu chia đều sau buổi.',
    host_status: Approved,
    ...start(1, 20),
    ...sportAtVenue(town, badminton, 8),
  });
  // Ten people answer, but only seven spots are left beside the host. The order matters: Linh is
  // fourth and so comes before the meet is full.
  answers(world, 'full', [...players.slice(0, 3), linh, ...players.slice(3, 9)], world.now - 4 * DAY + HOUR);

  plan(world, 'two spots left', players[9]!, world.now - 3 * DAY, {
    name: 'Đôi phong trào buổi tối',
    notes: 'Trình trung bình, đánh vui là chính. Máy bán nước vẫn hỏng, nhớ mang nước theo.',
    host_status: Approved,
    ...start(3, 19),
    ...sportAtVenue(town, badminton, 8, 1),
  });
  // Linh, four players and the host take six of the eight spots, which leaves the two that the key
  // promises.
  answers(world, 'two spots left', [linh, ...players.slice(10, 14)], world.now - 3 * DAY + HOUR);

  plan(world, 'invitation', hanh, world.now - DAY, {
    name: 'Tập đánh đôi với Hạnh',
    notes: 'Một giờ tập di chuyển và đổi vị trí, một giờ đánh thật. Chỉ bốn người để ai cũng được sửa.',
    host_status: Approved,
    auto_approval: false,
    ...start(4, 18),
    ...sportAtVenue(town, badminton, 4),
  });
  // The invitation follows the creation by about four hours, because `meetOf` needs the remembered
  // id.
  world.at(world.now - 20 * HOUR, () =>
    world.as(hanh).post(`/meets/${meetOf(world, 'invitation').id}/participants`, {
      ref_type: 1,
      ref_id: linh.id,
      status: Invited,
    }),
  );
  // With the host and Linh, these two make up the four people the meet is for.
  answers(world, 'invitation', players.slice(14, 16), world.now - 18 * HOUR);

  const paid = { fee_type: MeetFeeType.PerPax, fee_amount: 80_000, cancellation_threshold: 4 * HOUR };
  plan(world, 'paid per person', pickleballers[0]!, world.now - 2 * DAY, {
    name: 'Pickleball có HLV',
    notes: '45 phút tập với huấn luyện viên, sau đó đánh đôi. Phí đã gồm sân, bóng và nước.',
    host_status: Approved,
    ...paid,
    ...start(2, 17),
    ...sportAtVenue(town, pickleball, 8),
  });
  // The host of the paid meet adds two ways to be paid, an hour before the first sign-up is due.
  world.at(world.now - 2 * DAY, async () => {
    const collector = world.as(pickleballers[0]!);
    await collector.put('/payments/methods', {
      method: PaymentMethod.BankTransfer,
      method_data: {
        bank_name: 'Vietcombank',
        account_name: 'CLB PICKLEBALL THAO DIEN',
        account_number: '0071000881234',
      },
    });
    await collector.put('/payments/methods', {
      method: PaymentMethod.MoMo,
      method_data: { phone_number: '0903555018' },
    });
  });
  answers(world, 'paid per person', [linh, ...pickleballers.slice(1, 5)], world.now - 2 * DAY + HOUR);

  // The two nulls must stay below `sportAtVenue`, which would otherwise fill in a venue. The meet
  // is meant to have none yet.
  plan(world, 'somewhere', pickleballers[5]!, world.now - 30 * HOUR, {
    name: 'Pickleball rồi cà phê',
    notes: 'Đủ sáu người mình sẽ đặt sân, chắc ở Quận 1 hoặc Thảo Điền.',
    host_status: Approved,
    ...start(5, 10),
    ...sportAtVenue(town, pickleball, 6),
    location: null,
    locationId: null,
  });
  answers(world, 'somewhere', [linh], world.now - 20 * HOUR, { status: Maybe });

  plan(world, 'hidden teams', players[16]!, world.now - 3 * DAY, {
    name: 'Đá giao hữu sân 7',
    notes: 'Bốc thăm chia đội, hai tiếng trước giờ đá mới biết. Mang cả áo đỏ lẫn áo xanh.',
    host_status: Approved,
    ...start(6, 19),
    ...sportAtVenue(town, football, 14),
  });
  // One hour apart instead of two, these twelve finish about 60 hours ago. With the host they make
  // 13 of 14.
  answers(world, 'hidden teams', [linh, ...players.slice(17, 28)], world.now - 3 * DAY + HOUR, {}, HOUR);
  // Teams are drawn five hours ago, long after the last sign-up, so that the entries exist when
  // the players are assigned. Afterwards the teams are set to stay hidden until two hours before
  // the start.
  world.at(world.now - 5 * HOUR, async () => {
    const { id } = meetOf(world, 'hidden teams');
    const host = world.as(players[16]!);
    await host.post(`/meets/${id}/participants/assignments`, { type: 'RANDOM', num_teams: 2 });
    await host.put(`/meets/${id}/teams`, { blind_teams: 2 * HOUR });
  });

  // 21:30 plus two hours ends at 23:30, still on the same day.
  plan(world, 'before midnight', players[28]!, world.now - 2 * DAY, {
    name: 'Cầu lông đêm',
    notes: 'Cho ai tan ca muộn. Giờ này sân vắng và rẻ hơn.',
    ...start(2, 21.5),
    ...sportAtVenue(town, badminton, 8, 2),
  });
  answers(world, 'before midnight', players.slice(30, 35), world.now - DAY);

  // The start comes from `liveMeetStart` rather than a fixed day and hour, so that the meet is
  // under way whenever the world is seeded.
  plan(world, 'going on in town', players[2]!, world.now - 2 * DAY, {
    name: 'Kèo đôi trình trung bình',
    notes: 'Hai sân cạnh nhau, tới nơi cứ hỏi nhóm Zumaro.',
    host_status: Approved,
    start_datetime: liveMeetStart(world, town),
    duration: 2 * HOUR,
    ...sportAtVenue(town, badminton, 8, 4),
  });
  answers(world, 'going on in town', [linh, ...players.slice(36, 41)], world.now - 2 * DAY + HOUR);

  // These two bypass `plan`, so no id is remembered and `answers` or `decide` cannot reach them by
  // key.
  for (const [key, when] of [
    ['a club', 2],
    ['an outside club', 5],
  ] as const)
    world.at(world.daytime(town, world.now - 12 * HOUR), () =>
      meetOfClub(world, key === 'a club' ? hanh : world.person('sofia'), key === 'a club', when),
    );
}

/** A private meet restricted to a club tag, or a listing of an external club. */
async function meetOfClub(world: World, host: Person, isOwn: boolean, days: number): Promise<void> {
  const viewer = users.get(host.id)!;
  // A club of the host's own must be private and have a tag, because its first tag restricts the
  // meet below. An external club only needs the host as an admin.
  const club = clubs
    .where({ type: isOwn ? GroupType.Standard : GroupType.External })
    .find(
      (each) =>
        isClubAdmin(viewer, each) &&
        (!isOwn || (each.visibility === GroupVisibility.Private && each.tags.length > 0)),
    );
  // Without a matching club the meet is left out, and the rest of the seeding goes on.
  if (!club) return;
  const kind = isOwn
    ? {
        name: 'Buổi tập đội A',
        notes: 'Tập thể lực 30 phút, sau đó đánh theo cặp đi giải.',
        privacy: MeetPrivacy.Private,
      }
    : {
        name: 'Sân trống buổi tối',
        notes: 'Còn ba sân trống. Đặt sân tại quầy lễ tân.',
        type: MeetType.Listing,
      };
  // Town and sport follow the club that was found, not the host. `plan`'s defaults, such as
  // automatic approval and the sport format, don't apply here.
  await world.as(host).post('/meets', {
    ...kind,
    start_datetime: world.on(club.community_id, days, 19),
    duration: 2 * HOUR,
    ...sportAtVenue(club.community_id, club.sport_id, 12),
    groups: [{ groupId: club.id, groupTagIds: isOwn ? [club.tags[0]!.id] : [] }],
  });
}

/** In Los Angeles, where Marcus hosts a meet of each kind. */
export function seedMarcusMeets(world: World): void {
  const marcus = world.person('marcus');
  const [omar, ida] = [world.person('omar'), world.person('ida')];
  const town = LOS_ANGELES;
  const players = crowdOf(world, town, pickleball);
  const start = (days: number, hour: number) => ({
    start_datetime: world.on(town, days, hour),
    duration: 2 * HOUR,
  });
  // `created` is an age in seconds, not a point in time. `meet` is spread last, so it can replace
  // the eight pickleball spots, as the meet for guests does with twelve.
  const hosted = (key: string, created: number, meet: object) =>
    plan(world, key, marcus, world.now - created, {
      host_status: Approved,
      ...sportAtVenue(town, pickleball, 8),
      ...meet,
    });

  hosted('asking', 3 * DAY, {
    name: 'Challenge court',
    notes: 'Winners stay on, challengers queue. I confirm requests by level so that the games stay close.',
    auto_approval: false,
    ...start(3, 19),
  });
  // Seven people ask, the last about 59 hours ago. A day ago Marcus approves the first four, so
  // three requests stay open for him.
  answers(world, 'asking', players.slice(0, 7), world.now - 3 * DAY + HOUR, {
    status: MeetParticipantStatus.Requested,
  });
  world.at(world.now - DAY, async () => {
    for (const player of players.slice(0, 4))
      await decide(world, 'asking', marcus, player, { status: Approved });
  });

  // Nobody signs up here. `idasWeek` adds Ida and Omar through the key `rated`, so a new key has
  // to be changed there as well.
  hosted('rated', 2 * DAY, {
    name: 'Rated doubles 3.5+',
    notes:
      'Games to 11, win by two. All results count for your rating, so link your account before you join.',
    ...start(5, 9),
    min_sport_level_value: 3.5,
    sport_level_basis: MeetSportLevelBasis.DUPRDoubles,
    sport_level_gate_type: Strict,
    sport_config: { dupr_submit: true, dupr_account: Strict },
  });

  hosted('guests', 4 * DAY, {
    name: 'Bring a friend',
    notes: 'Bring somebody who has never played. We teach the rules in ten minutes and lend paddles.',
    ...start(2, 18.5),
    ...sportAtVenue(town, pickleball, 12, 1),
  });
  answers(world, 'guests', [omar, ...players.slice(8, 12)], world.now - 4 * DAY + HOUR);
  // Jules comes with the first of the players above and Sam with the second. Both players have
  // joined by then, and each adds the guest under their own id, with the guest's name in
  // `external_ref`.
  for (const [turn, name] of ['Jules', 'Sam'].entries())
    answers(world, 'guests', [players[8 + turn]!], world.now - 2 * DAY, {
      ref_type: PlusOne,
      external_ref: JSON.stringify({ name }),
    });
  // Marcus holds three spots in different ways: one with a name, one blank and one for a known
  // player, whose id replaces the null because it comes after the spread. With himself, five
  // sign-ups and two guests, that makes eleven of twelve.
  world.at(world.now - DAY, async () => {
    const path = `/meets/${meetOf(world, 'guests').id}/participants`;
    const spot = { ref_type: Reserved, ref_id: null, status: Approved };
    await world
      .as(marcus)
      .post(path, { ...spot, external_ref: JSON.stringify({ name: "Ida's cousin", gender: 'F' }) });
    await world.as(marcus).post(path, spot);
    await world.as(marcus).post(path, { ...spot, ref_id: players[13]!.id });
  });

  // 7:30, 7:40 and 7:50 in seconds after midnight: 27,000, 27,600 and 28,200. Tee times are
  // compared for equality, so rounding has to remove the fractions that thirds and sixths of an
  // hour can leave.
  const slots = [7.5, 7 + 2 / 3, 7 + 5 / 6].map((hour) => Math.round(hour * HOUR));
  // Midnight stands for the date alone. `timesOf` takes the start and the duration from the tee
  // times, so none is given here.
  plan(world, 'golf', marcus, world.now - 5 * DAY, {
    name: 'Tee times at Canyon Ridge',
    notes: 'Three groups of four, walking. Check in at the pro shop 20 minutes before your tee time.',
    start_datetime: world.on(town, 6, 0),
    ...sportAtVenue(town, golf, 12),
    slots,
  });
  // Five golfers ask for 7:30, one more than a group of four holds. Two others ask for 7:40 a day
  // later, and nobody asks for 7:50.
  answers(world, 'golf', players.slice(14, 19), world.now - 5 * DAY + HOUR, { slot: slots[0] });
  answers(world, 'golf', players.slice(19, 21), world.now - 4 * DAY, { slot: slots[1] });

  hosted('cancelled', 6 * DAY, {
    name: 'Sunset drop-in',
    notes: 'Outdoor courts, weather permitting. Come when you can and put your paddle in the rack.',
    ...start(1, 18),
  });
  answers(world, 'cancelled', [omar, ida, ...players.slice(21, 24)], world.now - 5 * DAY);
  // The meet is still a day ahead and has five sign-ups when Marcus cancels it. The ten minutes
  // are added after `daytime` has chosen the hour.
  world.at(world.daytime(town, world.now - 3 * HOUR) + HOUR / 6, () =>
    world.as(marcus).put(`/meets/${meetOf(world, 'cancelled').id}/cancellation`),
  );

  // Somebody came along without signing up.
  hosted('going on', 2 * DAY, {
    name: 'King of the court',
    notes: 'Win and you move up a court, lose and you move down. Partners split after every game.',
    start_datetime: liveMeetStart(world, town),
    duration: 3 * HOUR,
    ...sportAtVenue(town, pickleball, 9, 2),
  });
  // Seven sign-ups and Marcus take eight of the nine spots, which leaves the last one for Robin.
  answers(world, 'going on', [omar, ...players.slice(24, 30)], world.now - 2 * DAY + HOUR);
  // Two minutes after the start. This relies on `liveMeetStart` giving the same time here as when
  // the meet was planned.
  world.at(liveMeetStart(world, town) + 120, () =>
    world.as(marcus).post(`/meets/${meetOf(world, 'going on').id}/participants`, {
      ref_type: Reserved,
      ref_id: null,
      status: Approved,
      external_ref: '{"name":"Robin"}',
    }),
  );
}
