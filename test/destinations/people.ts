import { setTimeout } from 'node:timers/promises';
import {
  ChannelType,
  ContentType,
  GroupUserStatus,
  GroupVisibility,
  KudoReferenceType,
  ReviewType,
} from '../../contract/index.ts';
import { dimensionId, justPlayedMeet } from '../api/kudos';
import type { NotificationRow } from './NotificationRow';
import { ROUTES, type Scene } from './Scene';

const { Admin, Invited, Member, Request } = GroupUserStatus;
const PUBLIC = { visibility: GroupVisibility.Public };

const giveKudos = ({ other, reader }: Scene, reference_type: KudoReferenceType, reference_id: unknown) =>
  other.send('POST', '/kudos', {
    reference_type,
    reference_id,
    kudos: [{ user_id: reader.id, kudo_dimension_id: dimensionId('teamwork') }],
  });

/** A second review replaces the first, so each of these is read before the next is written. */
const review = (kind: keyof typeof ReviewType, title: RegExp): NotificationRow => ({
  kind,
  title,
  route: ROUTES.reviews,
  cause: ({ name, other, reader }) =>
    other.send('POST', `/reviews/${reader.id}`, { review_type: ReviewType[kind], body: name }),
});

const chat = (state: string, route: string, find: (scene: Scene) => Promise<{ id: string }>) =>
  ({
    kind: 'chat',
    state,
    title: /Hello from/,
    route,
    text: 'Hello from',
    cause: async (scene) => scene.writeIn(await find(scene)),
  }) satisfies NotificationRow;

const competitionChat = (name: 'general' | 'staff' | 'captains' | 'team') =>
  chat(name, ROUTES.competition, async (scene) => {
    const { other, reader } = scene;
    const players = name === 'team' ? [[reader, other]] : [[reader]];
    const { id, path, teams, participants } = await scene.competition(other, { players });
    const own = participants.find(({ reference_id }) => reference_id === reader.id)!;
    if (name === 'staff') await other.send('PUT', `${path}/participants/${own.id}`, { is_admin: true });
    const team = teams.find((each) => each.name === 'Team 1')!;
    const address = `/channels/by-competition/${id}/${name === 'team' ? `teams/${team.id}` : name}`;
    await reader.send('GET', address);
    return other.send('GET', address);
  });

/** An admin changes the reader's membership. */
const ofMember = (kind: string, title: RegExp, changes: object[]): NotificationRow => ({
  kind,
  title,
  route: ROUTES.club,
  cause: async (scene) => {
    const club = await scene.club(scene.other);
    await scene.membership(club, scene.other, scene.reader, Invited);
    await scene.membership(club, scene.reader, scene.reader, Member);
    for (const change of changes)
      await scene.other.send('PUT', `/groups/${club.id}/users/${scene.reader.id}`, change);
  },
});

export const clubs: NotificationRow[] = [
  {
    kind: 'invitedToClub',
    title: /invited you to Example/,
    route: ROUTES.club,
    cause: async (scene) =>
      scene.membership(await scene.club(scene.other), scene.other, scene.reader, Invited),
  },
  {
    kind: 'askedToJoinClub',
    title: /wants to join/,
    route: ROUTES.club,
    cause: async (scene) =>
      scene.membership(await scene.club(scene.reader, PUBLIC), scene.other, scene.other, Request),
  },
  {
    kind: 'letIntoClub',
    title: /You're in/,
    route: ROUTES.club,
    async cause(scene) {
      const club = await scene.club(scene.other, PUBLIC);
      await scene.membership(club, scene.reader, scene.reader, Request);
      await scene.membership(club, scene.other, scene.reader, Member);
    },
  },
  ofMember('newAdmin', /an admin of/, [{ status: Admin }]),
  ofMember('noLongerAdmin', /no longer an admin/, [{ status: Admin }, { status: Member }]),
  ofMember('mutedInClub', /muted/, [{ is_mute: true }]),
  ofMember('unmutedInClub', /write in .* again/, [{ is_mute: true }, { is_mute: false }]),
  {
    kind: 'removedFromClub',
    title: /no longer in/,
    route: ROUTES.club,
    text: 'This club is private',
    cause: async (scene) => {
      const { id } = await scene.joinedClub();
      await scene.other.send('DELETE', `/groups/${id}/users/${scene.reader.id}`);
      // The live message, which comes a little later than the push, closes the club's open pages.
      await setTimeout(1000);
    },
  },
  {
    kind: 'notInClub',
    title: /accept your request/,
    route: ROUTES.club,
    async cause(scene) {
      const club = await scene.club(scene.other, PUBLIC);
      await scene.membership(club, scene.reader, scene.reader, Request);
      await scene.other.send('DELETE', `/groups/${club.id}/users/${scene.reader.id}`);
    },
  },
  {
    kind: 'announcement',
    title: /^News from/,
    route: ROUTES.post,
    cause: (scene) => scene.post(scene.other, { type: ContentType.Announcement }),
  },
  {
    kind: 'comment',
    title: /commented/,
    route: ROUTES.post,
    text: 'Count me in',
    async cause(scene) {
      const { content_id } = await scene.post(scene.reader);
      await scene.other.send('POST', '/content', { parent_content_id: content_id, body: 'Count me in' });
    },
  },
  {
    kind: 'nowRunsClub',
    title: /You now run/,
    route: ROUTES.club,
    cause: (scene) => scene.closedAccount((admin) => scene.joinedClub(admin, scene.name)),
  },
];

export const praise: NotificationRow[] = [
  {
    kind: 'gotKudos',
    state: 'meet',
    title: /gave you kudos/,
    route: ROUTES.meet,
    tab: /^Kudos/,
    text: 'Teamwork',
    cause: async (scene) => giveKudos(scene, KudoReferenceType.Meet, (await justPlayedMeet(scene.other)).id),
  },
  {
    kind: 'gotKudos',
    state: 'competition',
    title: /gave you kudos/,
    route: ROUTES.competition,
    tab: /^Kudos/,
    text: 'Teamwork',
    async cause(scene) {
      const players = [[scene.reader], [scene.other]];
      const { id } = await scene.competition(scene.other, { state: 'ended', players });
      await giveKudos(scene, KudoReferenceType.Competition, id);
    },
  },
  review('Feedback', /has feedback/),
  review('Endorsement', /endorsed you/),
];

export const awards: NotificationRow[] = [
  {
    kind: 'bestOfMonth',
    title: /street cred|khen nhiều/,
    route: ROUTES.award,
    text: 'Most street cred of the month',
  },
];

export const chats: NotificationRow[] = [
  chat('direct', ROUTES.chat, (scene) => scene.directChat()),
  chat('meet', ROUTES.meet, async (scene) => scene.chatOf(ChannelType.Meet, await scene.joinedMeet())),
  chat('club', ROUTES.clubPane, async (scene) => scene.chatOf(ChannelType.Group, await scene.joinedClub())),
  ...(['general', 'staff', 'captains', 'team'] as const).map(competitionChat),
];
