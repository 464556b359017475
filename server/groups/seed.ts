import { randomUUID } from 'node:crypto';
import {
  GroupIntegrationStatus,
  GroupIntegrationType,
  GroupType,
  GroupUserStatus,
  MediaContext,
  type ClubRecord,
  type Id,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { areBlocked } from '../core/auth/permissions.ts';
import { media } from '../media/index.ts';
import { Random } from '../world/random.ts';
import type { Person, World } from '../world/World.ts';
import { linkClub } from './changes.ts';
import { clubs, membershipOf, membersOf } from './clubs.ts';
import { setStatus } from './memberships.ts';
import { Known, STORIES, type Story } from './seed/clubs.ts';
import { emblem, game } from './seed/pictures.ts';

const HOUR = 3600;
const DAY = 24 * HOUR;
const { Admin, Invited, Member, Request } = GroupUserStatus;
/** Special-purpose demo accounts, which join no clubs. */
const ELSEWHERE = ['blocked', 'leaving', 'noah'];

const clubNamed = (world: World, name: string) => clubs.get(world.recall<Id>(`club ${name}`))!;

/** Adds a picture that is rendered on first request. */
async function addPicture(
  world: World,
  by: Person,
  club: Id,
  subject: string,
  isCover: boolean,
): Promise<void> {
  const media_id = randomUUID();
  game(media_id, subject);
  const about = { type: 'image/jpeg', size: 90_000, context: MediaContext.Group, context_id: String(club) };
  media.add({ id: media_id, created_by: by.id, created_at: clock.now(), ...about });
  await world.as(by).post(`/groups/${club}/media`, { media_id, is_cover: isCover });
}

/** People from the town, players of the sport first. Clubs of 100 or more draw on all towns. */
function crowdFor(world: World, random: Random, { town, sport, members }: Story, founder: Person): Person[] {
  const isTaken = ({ key }: Person) => key != null && (members < 100 || ELSEWHERE.includes(key));
  const from = members < 100 ? world.of(town) : world.people;
  const free = from.filter((person) => person !== founder && !isTaken(person));
  const playing = random.some(
    free.filter(({ sports }) => sports.includes(sport)),
    members - 1,
  );
  const others = free.filter((person) => !playing.includes(person));
  return [...playing, ...random.some(others, members - 1 - playing.length)];
}

function clubComesToLife(world: World, random: Random, story: Story): void {
  const { town, sport, name, description, look, settings } = story;
  const isEarly = (person: Person) => person.key == null && person.joined < world.beginning + 5 * DAY;
  const early = world.of(town).filter(isEarly);
  const fitting = early.filter(({ sports }) => sports.includes(sport));
  const founder = story.founder ? world.person(story.founder) : random.pick(fitting.length ? fitting : early);
  const since = world.beginning + story.since * DAY;

  world.at(since, async () => {
    const about = { name, type: GroupType.Standard, community_id: town, sport_id: sport, ...settings };
    const { id } = await world.as(founder).post<ClubRecord>('/groups', about);
    world.remember(`club ${name}`, id);
    if (description) await world.as(founder).put(`/groups/${id}`, { description, ...settings });
    if (look === 'emblem' || look === 'both') {
      const image_id = randomUUID();
      emblem(image_id, `${sport} ${name}`);
      clubs.patch(id, { image_id });
    }
    if (look === 'cover' || look === 'both') await addPicture(world, founder, id, `${sport} ${name}`, true);
  });

  // Half of them join within days, and the rest over the year.
  for (const [turn, person] of crowdFor(world, random, story, founder).entries()) {
    const wait = turn % 2 ? random.between(1, 250) * DAY : random.below(5 * DAY);
    const latest = world.now - 4 * DAY - random.below(20 * DAY);
    const at = Math.min(latest, Math.max(since + HOUR, person.joined + HOUR) + wait);
    world.at(Math.max(at, since + HOUR, person.joined + HOUR), () => {
      setStatus(clubNamed(world, name), person.id, Member, person.id);
    });
  }
}

const status = (world: World, by: Person, club: string, whom: Person, wanted: GroupUserStatus) =>
  world.as(by).put(`/groups/${clubNamed(world, club).id}/users/${whom.id}`, { status: wanted });

/** Linh is in two of Hạnh's clubs, is invited to a third, and has requested to join a fourth. */
function whereLinhBelongs(world: World): void {
  const [linh, hanh] = [world.person('linh'), world.person('hanh')];
  const start = world.beginning + 20 * DAY;
  for (const name of [Known.morningStar, Known.team]) {
    world.at(start, () => status(world, hanh, name, linh, Invited));
    world.at(start + 5 * HOUR, () => status(world, linh, name, linh, Member));
  }
  world.at(start + 6 * HOUR, () =>
    world
      .as(linh)
      .put(`/groups/${clubNamed(world, Known.morningStar).id}/users/${linh.id}`, { is_pinned: true }),
  );
  world.at(world.now - 26 * HOUR, () => {
    const club = clubNamed(world, Known.invitation);
    const members = membersOf(club.id).filter((id) => !areBlocked(id, linh.id));
    const host = world.people.find(({ id }) => members.includes(id))!;
    setStatus(club, host.id, Admin, null);
    return status(world, host, Known.invitation, linh, Invited);
  });
  world.at(world.now - 20 * HOUR, () => status(world, linh, Known.request, linh, Request));
}

/** Hạnh's clubs have pending requests, tagged members and recent photos. */
function whatHanhLooksAfter(world: World, random: Random): void {
  const hanh = world.person('hanh');
  world.at(world.now - 40 * DAY, async () => {
    const team = clubNamed(world, Known.team);
    const open = clubNamed(world, Known.morningStar);
    const linh = world.person('linh').id;
    const tags: [Id, string, number, number, Id[]][] = [
      [team.id, 'Đội A', 1, 6, [linh]],
      [team.id, 'Đội B', 1, 5, []],
      [team.id, 'Dự bị', 2, 2, []],
      [open.id, 'Nòng cốt', 1, 9, [linh]],
      [open.id, 'Người mới', 1, 6, []],
      [open.id, 'Chưa đóng quỹ', 2, 4, []],
    ];
    for (const [club, tag, visibility, count, first] of tags) {
      const user_ids = [...first, ...random.some(membersOf(club), count)];
      await world.as(hanh).post(`/groups/${club}/tags`, { id: randomUUID(), tag, visibility, user_ids });
    }
    const payment_info = 'Quỹ tháng 150.000đ. Chuyển khoản cho Hạnh, nội dung ghi tên bạn và tháng.';
    await world.as(hanh).put(`/groups/${open.id}/payment-info`, { payment_info });
    // One tag expires within the week.
    const newcomer = clubs.get(open.id)!.tags.find(({ tag }) => tag === 'Người mới')!;
    const path = `/groups/${open.id}/tags/${newcomer.id}/users/${newcomer.users[0]!.user_id}`;
    await world.as(hanh).put(path, { expired_at: world.now + 4 * DAY });
  });
  for (let photo = 0; photo < 7; photo++)
    world.at(world.now - (3 + photo * 11) * DAY, () =>
      addPicture(world, hanh, clubNamed(world, Known.morningStar).id, `1 evening ${photo}`, false),
    );
  world.at(world.now - 30 * HOUR, async () => {
    const { id } = clubNamed(world, Known.morningStar);
    const free = world
      .of(hanh.community)
      .filter((person) => person.key == null && !membershipOf(id, person.id));
    for (const person of random.some(free, 3))
      await status(world, person, Known.morningStar, person, Request);
  });
}

/** Marcus invites his club's members by tag. */
function marcusTagsMembers(world: World): void {
  world.at(world.now - 50 * DAY, async () => {
    const { id } = clubNamed(world, 'Venice Dink Club');
    const members = membersOf(id);
    const tags = {
      Ladder: members.slice(0, 10),
      Beginners: members.slice(10, 16),
      Helpers: members.slice(0, 3),
    };
    for (const [tag, user_ids] of Object.entries(tags))
      await world
        .as(world.person('marcus'))
        .post(`/groups/${id}/tags`, { id: randomUUID(), tag, visibility: 1, user_ids });
  });
}

/** Second admins, a muted member, tags in the large club, and pending requests in Omar's club. */
function howClubsAreRun(world: World): void {
  const random = new Random('running clubs');
  const [hanh, ida, omar] = [world.person('hanh'), world.person('ida'), world.person('omar')];
  const townspeopleIn = (name: string) => {
    const members = membersOf(clubNamed(world, name).id);
    return world.people.filter(({ id, key }) => key == null && members.includes(id));
  };

  world.at(world.now - 30 * DAY, async () => {
    for (const name of [Known.morningStar, Known.team])
      setStatus(clubNamed(world, name), townspeopleIn(name)[0]!.id, Admin, null);
    const muted = townspeopleIn(Known.morningStar).at(-1)!;
    await world.as(hanh).put(`/groups/${clubNamed(world, Known.morningStar).id}/users/${muted.id}`, {
      status: Member,
      is_mute: true,
    });
    setStatus(clubNamed(world, Known.memberGated), ida.id, Member, ida.id);
    setStatus(clubNamed(world, Known.rated), hanh.id, Admin, null);
    setStatus(clubNamed(world, Known.travelers), omar.id, Admin, null);

    const { id } = clubNamed(world, Known.travelers);
    for (const [tag, count] of Object.entries({
      'Local hosts': 24,
      'Spare paddles': 15,
      'Spring trip': 40,
    })) {
      const user_ids = random.some(membersOf(id), count);
      await world
        .as(world.person('sofia'))
        .post(`/groups/${id}/tags`, { id: randomUUID(), tag, visibility: 1, user_ids });
    }
  });

  world.at(world.now - 2 * DAY, () => {
    const club = clubNamed(world, Known.memberGated);
    const outsiders = world
      .of(omar.community)
      .filter(({ id, key }) => key == null && !membershipOf(club.id, id));
    for (const [turn, { id }] of random.some(outsiders, 4).entries())
      if (turn % 2) setStatus(club, id, Invited, omar.id);
      else setStatus(club, id, Request, id);
  });
}

export function seedClubs(world: World): void {
  const random = new Random('clubs');
  for (const story of STORIES) clubComesToLife(world, random, story);
  whereLinhBelongs(world);
  whatHanhLooksAfter(world, random);
  howClubsAreRun(world);
  marcusTagsMembers(world);
  world.at(world.now - 100 * DAY, () => {
    linkClub(clubNamed(world, Known.rated), {
      type: GroupIntegrationType.DUPR,
      external_id: '5820317746',
      status: GroupIntegrationStatus.Connected,
      data: null,
      created_by: world.person('sofia').id,
    });
  });
}
