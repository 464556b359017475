import { randomUUID } from 'node:crypto';
import {
  communitiesById,
  ContentAttachmentType,
  ContentChannelType,
  MediaContext,
  type ContentReaction,
  type ContentRecord,
  type Id,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { areBlocked } from '../core/rights.ts';
import { clubs, membersOf } from '../groups/index.ts';
import { game } from '../groups/seed/pictures.ts';
import { media } from '../media/index.ts';
import { Random } from '../world/random.ts';
import type { Person, World } from '../world/World.ts';
import { STORIES, type Story } from './seed/posts.ts';

const DAY = 86400;
const TENNIS = 2;
/** Somebody reads and answers within so many seconds. */
const SOON = 900;

const clubOf = (world: World, { where }: Story) =>
  typeof where === 'string' && where !== 'zumaro' ? clubs.get(world.recall<Id>(`club ${where}`))! : null;

function sourceOf(world: World, story: Story): object {
  const { where } = story;
  if (where === 'zumaro') return { type: ContentChannelType.Zumaro };
  if (typeof where === 'string')
    return { type: ContentChannelType.Group, group_id: clubOf(world, story)!.id };
  if (typeof where === 'number') return { type: ContentChannelType.Sport, sport_id: where };
  return { type: ContentChannelType.SportRegion, sport_id: where[0], region: where[1] };
}

/** Whoever reads there and has no part of their own in the story. */
function readersOf(world: World, story: Story): Person[] {
  const { where } = story;
  const isExtra = ({ key, joined }: Person) => key == null && joined < world.now - 15 * DAY;
  const club = clubOf(world, story);
  const members = club && new Set(membersOf(club.id));
  const sport = typeof where === 'number' ? where : typeof where === 'object' ? where[0] : null;
  const region = typeof where === 'object' ? where[1] : null;
  return world.people.filter(
    (person) =>
      isExtra(person) &&
      (!members || members.has(person.id)) &&
      (sport == null || person.sports.includes(sport)) &&
      (region == null || communitiesById.get(person.community)!.region === region),
  );
}

function photo(by: Person, subject: string): object {
  const id = randomUUID();
  game(id, subject);
  const about = { type: 'image/jpeg', size: 90_000, context: MediaContext.ContentChannel, context_id: null };
  media.add({ id, created_by: by.id, created_at: clock.now(), ...about });
  return { type_id: ContentAttachmentType.Media, reference: id };
}

function attachmentsOf(world: World, story: Story, by: Person): object[] {
  const { where, photos = 0, shows = [], title } = story;
  const sport = clubOf(world, story)?.sport_id ?? (typeof where === 'number' ? where : TENNIS);
  return [
    ...Array.from({ length: photos }, (_, turn) => photo(by, `${sport} ${title} ${turn}`)),
    ...shows.map((name) => ({ type_id: ContentAttachmentType.Meet, reference: world.recall<Id>(name) })),
  ];
}

function happens(world: World, story: Story, turn: number): void {
  const random = new Random(`post ${turn}`);
  const published = world.now - story.daysAgo * DAY;
  world.at(published, async () => {
    const all = readersOf(world, story);
    const by = story.by ? world.person(story.by) : random.pick(all);
    const readers = random.some(
      all.filter((person) => person !== by && !areBlocked(person.id, by.id)),
      30,
    );
    const { type, title, body = '', level: privacy_level, poll } = story;
    const { content_id: id } = await world.as(by).post<ContentRecord>('/content', {
      source_channel: sourceOf(world, story),
      type,
      title,
      body,
      privacy_level,
      attachments: attachmentsOf(world, story, by),
      poll: poll && { options: poll.answers.map(([answer]) => ({ answer })), allow_multiple: !poll.one },
    });
    // Nobody answers in the future.
    const later = (place: number) => Math.min(world.now - 60, published + SOON * (place + 1));

    for (const [place, text] of (story.comments ?? []).entries()) {
      const writer = place % 2 && story.by ? by : readers[place % readers.length]!;
      world.at(later(place), () => world.as(writer).post('/content', { parent_content_id: id, body: text }));
    }
    let next = 0;
    const others = (count: number) => readers.slice(next, (next += count));
    for (const [reaction, count] of Object.entries(story.reactions ?? {}) as [ContentReaction, number][])
      for (const person of others(count))
        world.at(later(1), () => world.as(person).put(`/content/${id}/reactions`, { reaction }));
    next = 0;
    for (const [answer, count] of poll?.answers ?? [])
      for (const person of others(count))
        world.at(later(2), () =>
          world.as(person).put(`/content/${id}/poll`, { answers: { [answer]: true } }),
        );
  });
}

/** Two weeks of posts, with what people make of them. */
export const peoplePost = (world: World): void =>
  STORIES.forEach((story, turn) => happens(world, story, turn));
