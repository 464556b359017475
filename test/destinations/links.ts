import { ChannelType, CompetitionPrivacy } from '../../contract/index.ts';
import { clubNamed, playerNamed } from '../sweep/find';
import { type Destination, inHours, ROUTES, type Scene } from './Scene';

export interface LinkRow extends Destination {
  /** The link's form in `sharedLink.ts`. */
  form: string;
  /** The link as the other person shares it; a path is on the app's site. */
  link(scene: Scene): Promise<string>;
}

export default [
  {
    form: 'meet',
    route: ROUTES.meetByCode,
    async link(scene) {
      const { reference_code, access_token } = await scene.meet(scene.other);
      return `/m/${reference_code}?at=${access_token}`;
    },
  },
  {
    form: 'competition',
    route: ROUTES.competition,
    async link(scene) {
      const { path } = await scene.competition(scene.other, {
        fields: { privacy: CompetitionPrivacy.Private },
      });
      return (await scene.other.send('GET', `${path}/access`)).access_uri;
    },
  },
  {
    form: 'club',
    route: ROUTES.club,
    async link(scene) {
      const { id } = await scene.club(scene.other);
      return (await scene.other.send('GET', `/groups/${id}/access`)).access_uri;
    },
  },
  {
    form: 'player',
    route: ROUTES.player,
    text: 'Marcus Bell',
    link: async ({ reader }) => `/players/@${(await playerNamed(reader, 'Marcus Bell')).username}`,
  },
  {
    form: 'channel',
    route: ROUTES.meet,
    text: 'Hello from',
    async link(scene) {
      const chat = await scene.chatOf(ChannelType.Meet, await scene.joinedMeet());
      await scene.writeIn(chat);
      return `/channels/${chat.id}`;
    },
  },
  {
    form: 'post',
    route: ROUTES.post,
    link: async (scene) => `/content/${(await scene.post(scene.other)).content_id}`,
  },
  {
    form: 'page',
    route: ROUTES.meet,
    link: async (scene) => `/overlays/meet-detail/${(await scene.joinedMeet()).id}`,
  },
  {
    form: 'page',
    route: '/overlays/chats/settings/:channelId',
    text: 'Marcus Bell',
    link: async (scene) => `/overlays/chats/settings/${(await scene.directChat()).id}`,
  },
  {
    form: 'schedule',
    route: ROUTES.meetByCode,
    text: 'Sunrise drills',
    async link({ other }) {
      const club = await clubNamed(other, 'Venice Dink Club');
      const { schedules } = await other.send('POST', '/schedules/post_workaround', { context_id: club.id });
      const { id } = schedules.find(({ name }: { name: string }) => name === 'Sunrise drills');
      await other.send('POST', `/schedules/${id}/meets`, { start_datetime: inHours(14 * 24) });
      return `/s/${id}/next`;
    },
  },
] satisfies LinkRow[];
