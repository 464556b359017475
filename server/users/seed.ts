/*
 * Fills the demo world with accounts: a fixed set with keys, generated players for the towns, and
 * one newcomer. People are put in `world.people` at once with id 0, while sign-ups and later
 * changes are scheduled with `world.at` and fill in the real ids. Code that needs an id must
 * therefore read it inside a scheduled callback. Relations come last, since they choose among the
 * people already listed.
 */
import { randomUUID } from 'node:crypto';
import {
  FeatureFlags,
  PlayerAgeGroup,
  PlayerGender,
  sportsById,
  UserPermissions,
  UserRelationsType,
  UserRole,
  UserStatus,
  SKILL_VALUE_MAP,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { users, type User } from '../core/data/users.ts';
import { settings } from '../core/settings.ts';
import { hashPassword } from '../core/auth/tokens.ts';
import { portrait } from '../world/portrait.ts';
import { freeName, TOWNS } from '../world/towns.ts';
import type { Person, World } from '../world/World.ts';
import { createAccount } from './accounts.ts';
import { changeStatus, erasure, saveCommunities, saveSports } from './changes.ts';

const DAY = 86400;

interface Account {
  /**
   * Finds the person through `world.person` and forms the first part of their email, so it must be
   * unique.
   */
  key: string;
  name: string;
  gender: PlayerGender;
  /**
   * Must be the community of one of the TOWNS, because `settle` looks up the town's faces by it.
   */
  community: number;
  /** Each sport with a level from 1 (beginner) to 6. */
  plays: [sport: number, level: number][];
  /**
   * An empty text is stored as null.
   */
  bio: string;
  locale?: string;
  /** The avatar's skin tone, from 0 (light) to 6. Defaults to a random one for the town. */
  skinTone?: number;
  /**
   * Spread last into the patch in `settle`, after the profile fields.
   */
  more?: Partial<Pick<User, 'role' | 'permissions' | 'feature_flags'>>;
}

const HO_CHI_MINH_CITY = 1;
const LOS_ANGELES = 4;

/** The demo accounts, which share DEMO_PASSWORD. The README describes each. */
const ACCOUNTS: Account[] = [
  {
    key: 'linh',
    name: 'Linh Trần',
    gender: 'F',
    community: HO_CHI_MINH_CITY,
    plays: [
      [1, 4],
      [36, 3],
    ],
    bio: 'Badminton three evenings a week, pickleball whenever somebody asks.',
  },
  {
    key: 'marcus',
    name: 'Marcus Bell',
    skinTone: 5,
    gender: 'M',
    community: LOS_ANGELES,
    plays: [
      [36, 5],
      [2, 4],
    ],
    bio: 'I run the Wednesday ladder and a tournament or two.',
    more: { permissions: [UserPermissions.DUPRSubmit] },
  },
  {
    key: 'hanh',
    name: 'Hạnh Phạm',
    gender: 'F',
    community: HO_CHI_MINH_CITY,
    plays: [[1, 5]],
    bio: 'Quản lý CLB cầu lông. Nhắn mình nếu bạn muốn chơi thử nhé!',
    locale: 'vi',
  },
  {
    key: 'sofia',
    name: 'Sofia Reyes',
    skinTone: 3,
    gender: 'F',
    community: LOS_ANGELES,
    plays: [[2, 3]],
    bio: 'I work at Zumaro. Write to me when something is off.',
    more: { role: UserRole.Admin, permissions: Object.values(UserPermissions) },
  },
  {
    key: 'omar',
    name: 'Omar Haddad',
    skinTone: 3,
    more: {
      feature_flags: [
        FeatureFlags.AdsTopBanner,
        FeatureFlags.AdsInterstitial,
        FeatureFlags.AdsTransitionMRECT,
      ],
    },
    gender: 'M',
    community: LOS_ANGELES,
    plays: [
      [36, 4],
      [8, 3],
    ],
    bio: 'Clubs, courts and coffee.',
  },
  {
    key: 'ida',
    name: 'Ida Larsen',
    skinTone: 0,
    gender: 'F',
    community: LOS_ANGELES,
    plays: [
      [36, 5],
      [6, 4],
    ],
    bio: 'Pickleball most days, volleyball on Thursdays. Captain by accident.',
  },
  { key: 'blocked', name: 'Boyd Turner', gender: 'M', community: LOS_ANGELES, plays: [[8, 2]], bio: '' },
  { key: 'leaving', name: 'Lea Fontaine', gender: 'F', community: LOS_ANGELES, plays: [[2, 2]], bio: '' },
];

const levelOf = (sport: number, rank: number) => {
  // Takes the last level whose value is not above the rank, which relies on levels listed from low
  // to high. With values 1, 3 and 5, rank 4 gives the level of 3. A rank below them all gives the
  // first level.
  const levels = sportsById.get(sport)!.levels;
  return levels.findLast((level) => SKILL_VALUE_MAP[level.key] <= rank) ?? levels[0]!;
};

/** Signs up a user and sets their sports. */
function settle(
  world: World,
  who: Omit<Account, 'key'> & {
    email: string;
    ageGroup: PlayerAgeGroup;
    hasPortrait: boolean;
  },
): User {
  // The account starts without a password. `seedUsers` sets one later, for people with a key only.
  const { id } = createAccount({
    name: who.name,
    email: who.email,
    email_proven_at: world.now,
    password: null,
    locale: who.locale ?? 'en',
  });
  const image_id = who.hasPortrait ? randomUUID() : null;
  const { faces } = TOWNS.find(({ community }) => community === who.community)!;
  // The new id is part of the text, so two people with the same gender, age group and tone still
  // differ in it. A `skinTone` of 0 is kept, since `??` replaces only a missing one.
  if (image_id) portrait(image_id, `${who.gender} ${who.ageGroup} ${who.skinTone ?? faces} ${id}`);
  users.patch(id, {
    image_id,
    gender: who.gender,
    age_group: who.ageGroup,
    bio: who.bio || null,
    terms_accepted_at: clock.now(),
    ...who.more,
  });
  // The user is fetched again for each step, so that it starts from the record as the steps before
  // left it.
  saveSports(
    users.get(id)!,
    who.plays.map(([sport, level]) => levelOf(sport, level).id),
    [],
  );
  saveCommunities(users.get(id)!, [who.community], who.community);
  return users.get(id)!;
}

/**
 * Must run through its steps in this order: the lists of taken names, the email numbers and the
 * choice of friends all depend on who is in `world.people` so far.
 */
export function seedUsers(world: World): void {
  const { random } = world;
  // The hash is computed on another thread while seeding continues.
  const hashed = hashPassword(settings.demoPassword);
  world.at(world.now, async () => {
    // The list is read when this callback runs, so it also covers the newcomer who is added at the
    // end. Generated players have a null key and stay without a password.
    const password = await hashed;
    for (const { key, id } of world.people) if (key != null) users.patch(id, { password });
  });

  for (const account of ACCOUNTS) {
    // Sign-ups are a minute apart. With two people already listed, the next joins 120 seconds
    // after the beginning.
    const joined = world.beginning + world.people.length * 60;
    const person = { key: account.key, id: 0, name: account.name, community: account.community, joined };
    world.people.push({
      ...person,
      sports: account.plays.map(([sport]) => sport),
      levels: Object.fromEntries(account.plays),
    });
    // The push stored a copy of `person`, so the id has to be written to the object in the list.
    const settled = world.people.at(-1)!;
    world.at(joined, () => {
      const email = `${account.key}@demo.test`;
      settled.id = settle(world, { ...account, email, ageGroup: 'A', hasPortrait: true }).id;
    });
  }
  world.at(world.now - 9 * DAY, () =>
    changeStatus(users.get(world.person('blocked').id)!, UserStatus.Blocked),
  );
  world.at(world.now - 2 * DAY, () => {
    const { id } = world.person('leaving');
    changeStatus(users.get(id)!, UserStatus.Deleting);
    // The message at sign-in can be tried for as long as the demo world exists.
    erasure.cancel(id);
  });

  for (const town of TOWNS)
    for (let number = 0; number < town.people; number++) {
      const gender = random.chance(0.46) ? PlayerGender.Female : PlayerGender.Male;
      // Collected anew for each player, so that names of the demo accounts and of earlier players
      // count as taken.
      const taken = world.people.map((each) => each.name);
      const name = freeName(random, town, gender, taken);
      // Two picks may be the same sport, and the set then leaves one.
      const sports = [...new Set([random.pick(town.sports), random.pick(town.sports)])];
      // Most were there from the start; every sixth came later in the year.
      const joined = world.beginning + (number % 6 ? random.below(5 * DAY) : random.between(20, 340) * DAY);
      const plays = sports.map((sport): [number, number] => [sport, random.between(1, 6)]);
      const levels = Object.fromEntries(plays);
      const person = { key: null, id: 0, name, community: town.community, sports, levels, joined };
      world.people.push(person);
      // The repeated letter makes 'A' by far the most likely pick.
      const ageGroup = random.pick([...'AAAAAAAJS']) as PlayerAgeGroup;
      const hasPortrait = random.chance(0.66);
      // Changes the gender on the profile and in the portrait's text, but the name was already
      // drawn for the first one.
      const stated = random.chance(0.03) ? PlayerGender.NonBinary : gender;
      // The cube moves most visits close to now: a draw of 0.5 gives 0.125 * 40 = 5 days ago, and
      // 0.9 gives about 29. Up to two more hours are taken off.
      const lastSeen = world.now - Math.floor(random.next() ** 3 * 40 * DAY) - random.below(7200);
      world.at(joined, () => {
        // The number is the position in the list, counted from 1. People may be appended later,
        // but inserting or removing one would shift it.
        const email = `player${world.people.indexOf(person) + 1}@demo.test`;
        const about = {
          name,
          email,
          gender: stated,
          community: town.community,
          plays,
          bio: '',
        };
        person.id = settle(world, { ...about, ageGroup, hasPortrait }).id;
      });
      // Somebody who joined late could get a last visit before their sign-up, when their id is
      // still 0. The later of both times prevents that.
      world.at(Math.max(joined, lastSeen), () => void users.patch(person.id, { last_seen: clock.now() }));
    }

  // Demo accounts in normal use were last seen between one and 90 minutes ago.
  for (const person of world.people.filter(({ key }) => key && key !== 'blocked' && key !== 'leaving'))
    world.at(
      world.now - random.between(60, 5400),
      () => void users.patch(person.id, { last_seen: clock.now() }),
    );
  linhKnowsPeople(world);
  organizersHaveFavorites(world);

  // Signed up an hour ago and has not finished onboarding.
  const noah = {
    key: 'noah',
    id: 0,
    name: 'Noah Kim',
    community: LOS_ANGELES,
    sports: [],
    levels: {},
    joined: world.now - 3600,
  };
  // This object itself goes into the list, so setting its id below is enough. It skips `settle`
  // and so gets no picture, sports, community or accepted terms.
  world.people.push(noah);
  world.at(noah.joined, () => {
    noah.id = createAccount({ name: noah.name, email: 'noah@demo.test', password: null, locale: 'en' }).id;
  });
}

/** Three favorites, somebody she blocks and somebody who blocks her. */
function linhKnowsPeople(world: World): void {
  const linh = world.person('linh');
  // Late players join 20 days or more after the beginning, so this limit keeps those from the
  // first five days.
  const early = world.beginning + 6 * DAY;
  const others = world.of(linh.community).filter((person) => person.key == null && person.joined < early);
  // Five picks make one blocked, one blocker and three favorites. The cast assumes at least two
  // people are found.
  const [blocked, blocker, ...favorites] = world.random.some(others, 5) as [Person, Person, ...Person[]];
  // Goes through the endpoint as the person themselves, so the rules for relations apply. The ids
  // are read on the call, when the sign-ups have filled them in.
  const relate = (from: Person, type: UserRelationsType, to: Person) =>
    world.as(from).post(`/users/${from.id}/relations`, { type, target_user_id: to.id });
  world.at(world.now - 40 * DAY, async () => {
    await relate(linh, UserRelationsType.Block, blocked);
    await relate(blocker, UserRelationsType.Block, linh);
    for (const friend of favorites) await relate(linh, UserRelationsType.Favorite, friend);
  });
}

/** People to invite. Chosen without `world.random`, whose sequence the other scripts rely on. */
function organizersHaveFavorites(world: World): void {
  // Partners must have joined before this moment, or they would have no id when the favorites are
  // posted.
  const since = world.now - 35 * DAY;
  for (const key of ['hanh', 'marcus', 'omar', 'ida']) {
    const person = world.person(key);
    const partners = world
      .of(person.community)
      .filter((other) => other.key == null && other.joined < since)
      .filter((other) => other.sports.some((sport) => person.sports.includes(sport)));
    world.at(since, async () => {
      // Takes the last six partners in list order, or all if there are fewer.
      for (const { id } of partners.slice(-6))
        await world
          .as(person)
          .post(`/users/${person.id}/relations`, { type: UserRelationsType.Favorite, target_user_id: id });
    });
  }
}
