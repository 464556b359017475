/*
 * Turns the stories into posts by sending requests as demo people, so seeded content goes through
 * the same routes as real content. Each story is scheduled at its own moment in the past. When
 * that moment runs, its feed, author and readers are looked up, the post is created, and its id is
 * used to schedule comments, reactions and votes. The feeds, people and named items must therefore
 * exist by then.
 */
import { randomUUID } from 'node:crypto';
import {
  communitiesById,
  ContentAttachmentType,
  ContentChannelType,
  MediaContext,
  type ContentReaction,
  type ContentRecord,
  type Id,
  type Uuid,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { users } from '../core/data/users.ts';
import { blockedFor } from '../core/auth/permissions.ts';
import { clubs, membersOf } from '../groups/index.ts';
import { game } from '../groups/seed/pictures.ts';
import { media } from '../media/index.ts';
import { Random } from '../world/random.ts';
import type { Person, World } from '../world/World.ts';
import { competitionFeed, competitionReaders } from './hooks.ts';
import { STORIES, type Story } from './seed/posts.ts';

const DAY = 86400;
/**
 * Stands in as the sport of news feed stories, which have none of their own.
 */
const TENNIS = 2;
/** The seconds between successive comments. */
const SOON = 900;

interface StoryFeed {
  source: object;
  sport: Id;
  /** Whether the person reads this feed. */
  has(person: Person): boolean;
}

/**
 * Checks club, then competition, then sport, and the first one present wins. An empty place gives
 * the news feed, which everybody reads. Sport 1 with region "Vietnam" gives a regional feed, whose
 * readers play sport 1 and live in a community of that region.
 */
function feedOfStory(world: World, { club, competition, sport, region }: Story['where']): StoryFeed {
  if (club != null) {
    const { id, sport_id } = clubs.get(world.recall<Id>(`club ${club}`))!;
    const members = new Set(membersOf(id));
    const source = { type: ContentChannelType.Group, group_id: id };
    return { source, sport: sport_id, has: (person) => members.has(person.id) };
  }
  if (competition != null) {
    const competition_id = world.recall<Uuid>(`competition ${competition}`);
    // The feed is looked up as sofia, so her account must exist and have access to the
    // competition.
    const about = competitionFeed(competition_id, users.get(world.person('sofia').id)!)!;
    const source = { type: ContentChannelType.Competition, competition_id };
    const people = new Set(competitionReaders(competition_id, false));
    return { source, sport: about.sport_id, has: (person) => people.has(person.id) };
  }
  if (sport == null) return { source: { type: ContentChannelType.Zumaro }, sport: TENNIS, has: () => true };
  const type = region == null ? ContentChannelType.Sport : ContentChannelType.SportRegion;
  const isThere = (person: Person) =>
    region == null || communitiesById.get(person.community)!.region === region;
  return {
    source: { type, sport_id: sport, region },
    sport,
    has: (person) => person.sports.includes(sport) && isThere(person),
  };
}

function photo(by: Person, subject: string): object {
  // One id links the picture, the media record and the attachment.
  const id = randomUUID();
  game(id, subject);
  const about = { type: 'image/jpeg', size: 90_000, context: MediaContext.ContentChannel, context_id: null };
  media.add({ id, created_by: by.id, created_at: clock.now(), ...about });
  return { type_id: ContentAttachmentType.Media, reference: id };
}

/** A name starts with its type: "meet …", "club …", "competition …" or "player …". */
function cardOf(world: World, name: string): object {
  const { Competition, Group, Meet, Player } = ContentAttachmentType;
  // Only players use the key. Other names may contain more spaces, as in "meet two spots left", so
  // they are recalled whole.
  const [kind, key] = name.split(' ');
  if (kind === 'player') return { type_id: Player, reference: world.person(key!).id };
  const type_id = kind === 'club' ? Group : kind === 'competition' ? Competition : Meet;
  return { type_id, reference: world.recall<Id | Uuid>(name) };
}

function attachmentsOf(
  world: World,
  { photos = 0, shows = [], title }: Story,
  sport: Id,
  by: Person,
): object[] {
  // The turn gives each photo of a story its own subject, such as "1 Rủ cả nhà đi xem giải đơn 0"
  // up to 4 for five photos.
  return [
    ...Array.from({ length: photos }, (_, turn) => photo(by, `${sport} ${title} ${turn}`)),
    ...shows.map((name) => cardOf(world, name)),
  ];
}

function happens(world: World, story: Story, turn: number): void {
  // The seed is the story's position, so reordering stories can change their authors and readers.
  const random = new Random(`post ${turn}`);
  const published = world.now - story.daysAgo * DAY;
  world.at(published, async () => {
    const { source, sport, has } = feedOfStory(world, story.where);
    // Excludes the demo sign-in accounts.
    const all = world.people.filter((person) => person.key == null && person.id > 0 && has(person));
    const by = story.by ? world.person(story.by) : random.pick(all);
    // People in a block with the author could not read the post, and their replies would be
    // refused.
    const blocked = blockedFor(by.id);
    const readers = random.some(
      all.filter((person) => person !== by && !blocked.has(person.id)),
      30,
    );
    const { type, title, body = '', level: privacy_level, poll } = story;
    const { content_id: id } = await world.as(by).post<ContentRecord>('/content', {
      source_channel: source,
      type,
      title,
      body,
      privacy_level,
      attachments: attachmentsOf(world, story, sport, by),
      poll: poll && { options: poll.answers.map(([answer]) => ({ answer })), allow_multiple: !poll.one },
    });
    // Keep timestamps in the past.
    const later = (index: number) => Math.min(world.now - 60, published + SOON * (index + 1));

    for (const [index, text] of (story.comments ?? []).entries()) {
      // With a named author, comments 1, 3 and so on are the author's replies. The rest go to
      // readers in turn, so a story with comments needs at least one reader.
      const writer = index % 2 && story.by ? by : readers[index % readers.length]!;
      world.at(later(index), () => world.as(writer).post('/content', { parent_content_id: id, body: text }));
    }
    // Each group starts where the last one ended, so nobody reacts twice. When the readers run
    // out, the remaining groups are smaller or empty.
    let next = 0;
    const others = (count: number) => readers.slice(next, (next += count));
    for (const [reaction, count] of Object.entries(story.reactions ?? {}) as [ContentReaction, number][])
      for (const person of others(count))
        world.at(later(1), () => world.as(person).put(`/content/${id}/reactions`, { reaction }));
    // Voters are counted from the first reader again, so the same people may react and vote. Votes
    // of 6, 4 and 2 go to readers 0 to 5, 6 to 9, and 10 to 11.
    next = 0;
    for (const [answer, count] of poll?.answers ?? [])
      for (const person of others(count))
        world.at(later(2), () =>
          world.as(person).put(`/content/${id}/poll`, { answers: { [answer]: true } }),
        );
  });
}

/** Two weeks of posts, with comments, reactions and votes. */
export const seedPosts = (world: World): void =>
  STORIES.forEach((story, turn) => happens(world, story, turn));
