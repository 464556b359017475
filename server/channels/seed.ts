import {
  ChannelAttachmentType,
  ChannelReactionTypes,
  ChannelType,
  ChannelUserNotifications,
  ChannelUserRole,
  GroupUserStatus,
  UserRelationsType,
  type ChannelRecord,
  type Id,
} from '../../contract/index.ts';
import { links } from '../core/data/links.ts';
import { relationKind } from '../core/auth/permissions.ts';
import { CLUB, clubs, membersOf } from '../groups/index.ts';
import type { Person, World } from '../world/World.ts';
import { CLUB_EVENING } from './seed/clubEvening.ts';
import { bouncingBall, photoBy } from './seed/pictures.ts';
import { gather, talk } from './seed/talk.ts';
import { messages } from './stored.ts';

const MINUTE = 60;
const HOUR = 3600;
const DAY = 24 * HOUR;

const sticker = (reference: string) => () => ({ type_id: ChannelAttachmentType.Sticker, reference });

/** What Linh finds in her inbox, and a chat between those who organise in Los Angeles. */
export function peopleChat(world: World): void {
  const { now } = world;
  const [linh, hanh, marcus, omar, ida] = ['linh', 'hanh', 'marcus', 'omar', 'ida'].map((key) =>
    world.person(key),
  ) as [Person, Person, Person, Person, Person];

  linhAndHanh(world, linh, hanh);
  clubEvening(world, linh);
  // By then she has friends.
  world.at(now - 30 * DAY, () => {
    const ids = links.of<Id>(linh.id, relationKind(UserRelationsType.Favorite)).map((link) => link.object_id);
    const friends = world.people.filter(({ id }) => ids.includes(id));
    withFriends(world, linh, hanh, friends as [Person, Person, Person]);
  });
  withStaff(world, linh, world.person('sofia'));

  gather(world, 'organisers', now - 9 * DAY, [marcus, omar, ida], 'Wednesday ladder crew');
  talk(world, 'organisers', now - 5 * HOUR, 11 * MINUTE, [
    { by: marcus, text: 'Courts 1 to 4 are ours from six on Wednesday' },
    { by: ida, text: 'I can take the sign-in table' },
    { by: omar, text: 'Balls are in my trunk. So is the good speaker' },
    { by: ida, text: 'Please leave the speaker in the trunk' },
  ]);
}

function linhAndHanh(world: World, linh: Person, hanh: Person): void {
  const name = 'linh and hanh';
  gather(world, name, world.now - 20 * DAY, [linh, hanh]);
  talk(world, name, world.now - 26 * HOUR, 6 * MINUTE, [
    { by: linh, text: 'Chị ơi, tối thứ Năm còn chỗ không?' },
    { by: hanh, text: 'Còn hai chỗ, em vào luôn đi' },
    { by: linh, text: 'Em vào rồi nha' },
    { by: hanh, shows: sticker('victory') },
    { by: linh, text: 'Is it fine if I bring a friend who has never played?' },
  ]);
  world.at(world.now - 25 * HOUR, () =>
    world
      .as(hanh)
      .put(
        `/channels/${world.recall(`chat ${name}`)}/messages/${world.recall(`line 2 of ${name}`)}/reactions`,
        {
          reaction: ChannelReactionTypes.Heart,
        },
      ),
  );
  const later = `${name} today`;
  world.at(world.now - 3 * HOUR, () => void world.remember(`chat ${later}`, world.recall(`chat ${name}`)));
  talk(world, later, world.now - 2 * HOUR, 4 * MINUTE, [
    { by: hanh, text: 'Of course! Seven o’clock, court 3. I have a spare racquet' },
    { by: hanh, text: 'Bạn ấy chỉ cần mang giày đế trắng thôi', answers: 1 },
  ]);
}

/** Forty messages, a minute apart, of a club that meets tonight. */
function clubEvening(world: World, linh: Person): void {
  const name = 'club';
  world.at(world.now - 2 * HOUR, async () => {
    const isTalkative = (id: Id) => clubs.get(id)?.enable_chat;
    const status = [GroupUserStatus.Admin, GroupUserStatus.Member];
    const own = links.of<Id>(linh.id, CLUB, { status }).map((link) => link.object_id);
    const found =
      own.find(isTalkative) ??
      clubs.where({ community_id: linh.community }).find((club) => isTalkative(club.id))?.id;
    if (found == null) return;
    if (!own.includes(found))
      await world.as(linh).put(`/groups/${found}/users/${linh.id}`, { status: GroupUserStatus.Member });
    const [chat] = await world
      .as(linh)
      .get<ChannelRecord[]>(`/channels/by-reference?type=${ChannelType.Group}&ids=${found}`);
    world.remember(`chat ${name}`, chat!.id);
    const talkers = membersOf(found).filter((id) => id !== linh.id);
    const people = world.people.filter(({ id }) => talkers.includes(id)).slice(0, 7);
    const lines = CLUB_EVENING.map((text, turn) => ({ by: people[(turn * 3) % people.length]!, text }));
    talk(world, name, world.now - 95 * MINUTE, MINUTE, lines);
  });
}

function withFriends(world: World, linh: Person, hanh: Person, friends: [Person, Person, Person]): void {
  const [one, two, three] = friends;
  const { now } = world;
  const own = (name: string) => `/channels/${world.recall(`chat ${name}`)}/users/${linh.id}`;

  gather(world, 'three', now - 12 * DAY, [one, linh, two], 'Chủ nhật 3 người');
  talk(world, 'three', now - 7 * HOUR, 9 * MINUTE, [
    { by: one, text: 'Who is in on Sunday?' },
    { by: linh, text: 'Me!' },
    { by: two, shows: (id) => photoBy(two, id), text: 'Came early. Look at this light' },
    { by: two, text: 'Wrong chat, sorry' },
    { by: linh, text: 'Wow, where is that?', answers: 2 },
    {
      by: one,
      text: 'This one still has places',
      shows: () => ({
        type_id: ChannelAttachmentType.Meet,
        reference: String(world.recall('meet two places left')),
      }),
    },
    { by: two, text: 'Booked. See you there' },
  ]);
  world.at(now - 6 * HOUR, () =>
    world
      .as(two)
      .put(`/channels/${world.recall('chat three')}/messages/${world.recall('line 3 of three')}/deletion`),
  );
  world.at(now - 5.5 * HOUR, () => {
    // Only addresses of the web may be sent; this one needs none.
    messages.patch(world.recall('line 6 of three'), { attachments: [bouncingBall()] });
  });

  gather(world, 'muted', now - 25 * DAY, [three, linh, one, two], 'Mua bán vợt cũ');
  talk(world, 'muted', now - 2 * DAY, 3 * HOUR, [
    { by: three, text: 'Bán vợt 4U còn mới, 900k' },
    { by: one, text: 'Can you do 700?' },
    { by: three, text: '800 and a box of shuttles' },
  ]);
  world.at(now - 3 * DAY, () =>
    world.as(linh).put(`${own('muted')}/notifications`, { notifications: ChannelUserNotifications.None }),
  );

  gather(world, 'archived', now - 28 * DAY, [three, linh]);
  talk(world, 'archived', now - 27 * DAY, HOUR, [
    { by: three, text: 'Did you find your keys?' },
    { by: linh, text: 'In my shoe. Thanks for asking!' },
  ]);
  world.at(now - 26 * DAY, () => world.as(linh).put(`${own('archived')}/archival`, { is_archived: true }));

  gather(world, 'read only', now - 22 * DAY, [hanh, linh, one, three], 'Sân trống hôm nay');
  world.at(now - 21 * DAY, () => world.as(hanh).post(own('read only'), { role: ChannelUserRole.Subscriber }));
  talk(world, 'read only', now - 30 * HOUR, 5 * HOUR, [
    { by: hanh, text: 'Tân Bình: 2 sân trống 20h đến 22h' },
    { by: hanh, text: 'Phú Nhuận: 1 sân trống từ 19h' },
  ]);
}

/** The answer to her last question is due. */
function withStaff(world: World, linh: Person, sofia: Person): void {
  const name = 'support';
  world.at(world.now - 4 * DAY, async () => {
    const query = `type=${ChannelType.CustomerFeedback}&ids=${linh.id}`;
    const [chat] = await world.as(linh).get<ChannelRecord[]>(`/channels/by-reference?${query}`);
    world.remember(`chat ${name}`, chat!.id);
  });
  talk(world, name, world.now - 4 * DAY + HOUR, 5 * HOUR, [
    { by: linh, text: 'Hi! Could the map show which courts have a roof?' },
    { by: sofia, text: 'Good idea, I have passed it on. Which courts do you play on most?' },
    { by: linh, text: 'Mostly the ones in Phú Nhuận' },
  ]);
}
