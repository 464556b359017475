/*
 * Gives the demo world its schedules by queueing actions at moments in its past. A weekly series
 * begins with a schedule created through the API, in a club that is found or founded, and its id
 * is remembered under a key. A day before each start, members join the meet that the schedule has
 * published; they recall that id, so creating the schedule has to come first. Two more schedules
 * begin this morning and have no meet yet. Lookups of clubs, members and meets wait until the
 * queued action runs.
 */
import { randomUUID } from 'node:crypto';
import {
  GroupType,
  GroupUserStatus,
  isoWeekAt,
  MeetFeeType,
  MeetParticipantStatus,
  MeetParticipantType,
  MeetSportLevelGateType,
  MeetType,
  ScheduleContext,
  ScheduleStatus,
  wallTimeAt,
  communitiesById,
  type Id,
} from '../../contract/index.ts';
import { links } from '../core/data/links.ts';
import { CLUB, clubs, membersOf, setStatus } from '../groups/index.ts';
import { changeMeet, newEntry } from '../meets/index.ts';
import {
  crowdOf,
  DAY,
  HO_CHI_MINH_CITY,
  HOUR,
  LOS_ANGELES,
  Sports,
  venueFor,
  weekdayAt,
} from '../meets/seed/gathering.ts';
import { notesFor } from '../meets/seed/notes.ts';
import type { Person, World } from '../world/World.ts';
import { meetOfWeek, zoneOf } from './publish.ts';
import { schedules } from './stored.ts';

const { badminton, golf, tennis } = Sports;
const NEW_YORK = 13;
/**
 * Two weeks, so a weekly schedule has about two coming meets published at a time.
 */
const LEAD = 14 * DAY;
const MEMBERS = 20;

interface Weekly {
  key: string;
  community: number;
  sport: number;
  /** Founds a club when there is none yet. */
  founder: Person;
  club: string;
  weekday: number;
  hour: number;
  name: string;
  weeks: number;
  spots: number;
  /**
   * Merged last into the request, so it can replace the values set there.
   */
  more?: object;
}

/** Finds or creates the town's club for this sport, and returns it with an admin. */
async function clubAndAdmin(
  world: World,
  { community, sport, founder, club: name }: Weekly,
): Promise<[Id, Person]> {
  const own = (id: Id) => links.get(founder.id, CLUB, id)?.status === GroupUserStatus.Admin;
  // Clubs that the founder administers come first, then the lowest id, so ties don't depend on the
  // order in the store.
  const found = clubs
    .where({ community_id: community })
    .filter((club) => club.sport_id === sport && club.type === GroupType.Standard)
    .toSorted((a, b) => Number(own(b.id)) - Number(own(a.id)) || a.id - b.id)[0];
  const admins = found ? links.people(CLUB, found.id, GroupUserStatus.Admin) : [];
  // This may be somebody other than the founder. If none of the club's admins is among the world's
  // people, a new club is founded even though one was found.
  const admin = world.people.find(({ id }) => id > 0 && admins.includes(id));
  if (found && admin) return [found.id, admin];
  const about = { name, type: GroupType.Standard, community_id: community, sport_id: sport };
  const { id } = await world.as(founder).post<{ id: Id }>('/groups', about);
  const crowd = crowdOf(world, community, sport, world.now - 330 * DAY).slice(0, MEMBERS);
  // The founder is skipped, or this would turn the club's admin into a plain member.
  for (const member of crowd)
    if (member.id !== founder.id) setStatus(clubs.get(id)!, member.id, GroupUserStatus.Member, null);
  return [id, founder];
}

/** Creates a schedule that publishes its meets week by week, and has members join each. */
function runWeekly(world: World, weekly: Weekly): void {
  const { key, community, sport, weekday, hour, name, weeks, spots, more } = weekly;
  const startOf = (weeksAgo: number) => weekdayAt(world, community, weekday, hour, weeksAgo);
  // Three days before the first start is well inside the 14-day lead time, so the first meet is
  // due at once and exists when members come two days later.
  world.at(startOf(weeks) - 3 * DAY, async () => {
    const [club, admin] = await clubAndAdmin(world, weekly);
    const host = {
      reference_type: 1,
      reference_id: admin.id,
      status: MeetParticipantStatus.Approved,
      is_host: true,
    };
    const { id } = await world.as(admin).post<{ id: string }>('/schedules', {
      id: randomUUID(),
      context: ScheduleContext.Group,
      context_id: club,
      context_data: '',
      name,
      notes: notesFor(name, sport, weekday),
      frequency_unit: weekday,
      start_time: hour * HOUR,
      publish_lead_time: LEAD,
      duration: 2 * HOUR,
      num_players: spots,
      auto_approval: true,
      allow_plus_one: true,
      notifications: false,
      location: venueFor(community, sport, weekday),
      participants: [host],
      ...more,
    });
    world.remember(`schedule ${key}`, id);
  });
  for (let week = 0; week <= weeks; week++)
    world.at(startOf(week) - DAY, () => membersCome(world, key, startOf(week)));
}

function membersCome(world: World, key: string, start: number): void {
  const schedule = schedules.get(world.recall<string>(`schedule ${key}`))!;
  // The week is taken in the schedule's zone, since a late start can belong to another week in
  // UTC. A week without a meet, for example during a pause, is left alone.
  const meet = meetOfWeek(schedule, isoWeekAt(start, zoneOf(schedule)));
  if (!meet) return;
  const { random, people } = world;
  // Leave the demo accounts' RSVPs open.
  const crowd = new Set(people.filter(({ key }) => key == null).map(({ id }) => id));
  // People already on the meet, such as the host, are left out, so nobody is entered twice.
  const free = membersOf(schedule.context_id).filter(
    (id) => crowd.has(id) && !meet.participants.some((entry) => entry.reference_id === id),
  );
  // For 12 spots this asks for 6 to 11 people, so with the host the meet has at most 12.
  const coming = random.some(free, random.between(Math.ceil(meet.num_players / 2), meet.num_players - 1));
  changeMeet(meet.id, { by: null }, (draft) => {
    for (const [turn, reference_id] of coming.entries()) {
      // Slots are filled in turn: with three, turns 0, 1, 2, 3 get slots 0, 1, 2, 0. A meet
      // without slots gives null, which also avoids a remainder by zero.
      const slot = draft.slots.length ? draft.slots[turn % draft.slots.length]! : null;
      const entry = {
        reference_type: MeetParticipantType.User,
        reference_id,
        status: MeetParticipantStatus.Approved,
        slot,
      };
      draft.participants.push(newEntry(entry, reference_id));
    }
  });
}

/** A schedule from this morning whose first meet is four days away, and so not published yet. */
function startsSoon(world: World, admin: Person, clubName: string, fields: (members: Id[]) => object): void {
  world.at(world.now - 3 * HOUR, async () => {
    const club = clubs.get(world.recall<Id>(`club ${clubName}`))!;
    // The weekday is read four days from now in the club's zone, so the first start falls on that
    // day, beyond the two-day lead time.
    const { weekday } = wallTimeAt(world.now + 4 * DAY, communitiesById.get(club.community_id)!.timezone);
    await world.as(admin).post('/schedules', {
      id: randomUUID(),
      context: ScheduleContext.Group,
      context_id: club.id,
      frequency_unit: weekday,
      publish_lead_time: 2 * DAY,
      duration: 2 * HOUR,
      location: venueFor(club.community_id, club.sport_id, 1),
      ...fields(membersOf(club.id).filter((id) => id !== admin.id)),
    });
  });
}

function newSchedulesBegin(world: World): void {
  const marcus = world.person('marcus');
  // Roles are spread last, so the coach's Spectator status replaces the approved one.
  const player = (reference_id: Id, roles = {}) => ({
    reference_type: MeetParticipantType.User,
    reference_id,
    status: MeetParticipantStatus.Approved,
    ...roles,
  });
  // The first two members become payment collector and coach, and up to four more are ordinary
  // players, so the club needs at least two members besides the admin.
  startsSoon(world, marcus, 'Venice Dink Club', ([collector, coach, ...players]) => ({
    name: 'Sunrise drills',
    notes: 'An hour of drills, then games to eleven. Balls are on us; bring water and a hat.',
    start_time: 7 * HOUR,
    num_players: 12,
    min_sport_level_value: 3,
    max_sport_level_value: 4,
    sport_level_gate_type: MeetSportLevelGateType.AutoApprove,
    auto_approval: true,
    cancellation_threshold: 12 * HOUR,
    fee_type: MeetFeeType.PerPax,
    fee_amount: 8,
    participants: [
      player(marcus.id, { is_host: true }),
      player(coach!, { is_coach: true, status: MeetParticipantStatus.Spectator }),
      player(collector!, { is_payment_collector: true }),
      ...players.slice(0, 4).map((id) => player(id)),
    ],
  }));
  startsSoon(world, world.person('sofia'), 'Nhà thi đấu Phú Thọ', () => ({
    name: 'Sân mở buổi tối',
    meet_type: MeetType.Listing,
    start_time: 18.5 * HOUR,
    num_players: 24,
    fee_type: MeetFeeType.Free,
  }));
}

export function seedSchedules(world: World): void {
  newSchedulesBegin(world);
  const [hanh, omar] = [world.person('hanh'), world.person('omar')];
  const saigon = { community: HO_CHI_MINH_CITY, sport: badminton, founder: hanh, club: 'Cầu lông Sao Mai' };
  const thursdays = { ...saigon, weekday: 4, hour: 19, name: 'Tối thứ Năm của CLB', spots: 12 };
  runWeekly(world, { ...thursdays, key: 'weekly', weeks: 25 });
  // Two meets are published automatically, and this third one manually.
  world.at(world.now - 2 * HOUR, () => {
    // -2 means two weeks after week 0, beyond what the lead time publishes by itself.
    const start_datetime = weekdayAt(world, HO_CHI_MINH_CITY, 4, 19, -2);
    return world.as(hanh).post(`/schedules/${world.recall('schedule weekly')}/meets`, { start_datetime });
  });

  runWeekly(world, {
    ...saigon,
    key: 'paused',
    weekday: 1,
    hour: 6,
    name: 'Sáng thứ Hai',
    spots: 8,
    weeks: 6,
  });
  // One day more than the lead time: whatever was published by then started at least a day ago, so
  // the paused schedule has no meet ahead.
  world.at(world.now - 15 * DAY, () =>
    world
      .as(hanh)
      .put(`/schedules/${world.recall('schedule paused')}/status`, { status: ScheduleStatus.Suspended }),
  );

  const slots = [8.5 * HOUR, 7.5 * HOUR, 8 * HOUR];
  const regulars = { community: LOS_ANGELES, sport: golf, founder: omar, club: 'Canyon Ridge Regulars' };
  runWeekly(world, {
    ...regulars,
    key: 'golf',
    weekday: 7,
    hour: 7.5,
    name: 'Sunday tee times',
    spots: 12,
    weeks: 5,
    more: { slots },
  });

  // Runs long enough to span a daylight saving change.
  const founder = crowdOf(world, NEW_YORK, tennis, world.now - 350 * DAY)[0]!;
  const manhattan = { community: NEW_YORK, sport: tennis, founder, club: 'Hudson Slip Tennis' };
  runWeekly(world, {
    ...manhattan,
    key: 'new york',
    weekday: 7,
    hour: 9,
    name: 'Sunday at nine',
    spots: 8,
    weeks: 40,
  });
}
