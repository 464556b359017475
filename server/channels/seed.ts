/*
 * Fills the demo world with chats, chiefly Linh's, by scheduling what people did at moments before
 * `world.now`. Most steps act as a person through the API, so they pass the same checks as real
 * requests. Chats and lines are found again by name through `world.recall`, so a step must be
 * scheduled after the one that creates what it recalls. Reading everything 20 hours ago separates
 * old messages from unread ones.
 */
import {
  ChannelAttachmentType,
  ChannelReactionTypes,
  ChannelType,
  ChannelUserNotifications,
  ChannelUserRole,
  GroupUserStatus,
  UserRelationsType,
  type Id,
} from '../../contract/index.ts';
import { links } from '../core/data/links.ts';
import { relationKind } from '../core/auth/permissions.ts';
import { CLUB, clubs, membersOf } from '../groups/index.ts';
import type { Person, World } from '../world/World.ts';
import { CLUB_EVENING } from './seed/clubEvening.ts';
import { idasChats } from './seed/idasChats.ts';
import { meetChats } from './seed/meetChats.ts';
import { bouncingBall, photoBy } from './seed/pictures.ts';
import { findChat, gather, talk } from './seed/talk.ts';
import { messages } from './stored.ts';

/**
 * In seconds, like `world.now`, from which they are subtracted.
 */
const MINUTE = 60;
const HOUR = 3600;
const DAY = 24 * HOUR;

/**
 * Returns a function, because `shows` takes one that builds the attachment.
 */
const sticker = (reference: string) => () => ({ type_id: ChannelAttachmentType.Sticker, reference });

/** `hours` ago, or the evening before if that falls at night in Linh's town. */
const hoursAgo = (world: World, hours: number) =>
  world.daytime(world.person('linh').community, world.now - hours * HOUR);

/** Linh's inbox has every kind of chat. Messages older than 20 hours are marked as read. */
export function seedChats(world: World): void {
  const { now } = world;
  const [linh, hanh] = [world.person('linh'), world.person('hanh')];

  linhAndHanh(world, linh, hanh);
  clubEvening(world, linh);
  // Her favorites have been seeded by then.
  world.at(now - 30 * DAY, () => {
    // Read inside the callback, since the links don't exist yet when `seedChats` runs. Thirty days
    // ago is also before the oldest chat in `withFriends`, which starts 28 days ago.
    const ids = links.of<Id>(linh.id, relationKind(UserRelationsType.Favorite)).map((link) => link.object_id);
    // Friends come in the order of `world.people`, not in that of her favorites. The cast below
    // relies on at least three of them, as `withFriends` uses all three.
    const friends = world.people.filter(({ id }) => ids.includes(id));
    withFriends(world, linh, hanh, friends as [Person, Person, Person]);
  });
  withStaff(world, linh, world.person('sofia'));
  idasChats(world);
  meetChats(world);
  // Each person marks only their own chats. For Linh, the talk with Hanh from 26 hours ago is read
  // by then, while the one from 2 hours ago stays unread.
  for (const key of ['linh', 'hanh', 'marcus', 'omar', 'ida'])
    world.at(now - 20 * HOUR, () => world.as(world.person(key)).post('/channels/mark_read'));
}

function linhAndHanh(world: World, linh: Person, hanh: Person): void {
  const name = 'linh and hanh';
  gather(world, name, world.now - 20 * DAY, [linh, hanh]);
  talk(world, name, hoursAgo(world, 26), 6 * MINUTE, [
    { by: linh, text: 'Chị ơi, tối thứ Năm còn chỗ không?' },
    { by: hanh, text: 'Còn hai chỗ, em vào luôn đi' },
    { by: linh, text: 'Em vào rồi nha' },
    { by: hanh, shows: sticker('victory') },
    { by: linh, text: 'Em rủ thêm một bạn chưa chơi bao giờ được không chị?' },
  ]);
  // Five lines, 6 minutes apart, end 24 minutes after the start. Half an hour in, the line that
  // gets the heart has been written and can be recalled.
  world.at(hoursAgo(world, 26) + HOUR / 2, () =>
    world
      .as(hanh)
      .put(
        `/channels/${world.recall(`chat ${name}`)}/messages/${world.recall(`line 2 of ${name}`)}/reactions`,
        {
          reaction: ChannelReactionTypes.Heart,
        },
      ),
  );
  talk(world, name, hoursAgo(world, 2), 4 * MINUTE, [
    { by: hanh, text: 'Được chứ! 7 giờ, sân 3 nhé. Chị có vợt cho mượn' },
    { by: hanh, text: 'Bạn ấy chỉ cần mang giày đế trắng thôi', answers: 1 },
  ]);
}

/** Forty messages, a minute apart, in a club that meets tonight. */
function clubEvening(world: World, linh: Person): void {
  const name = 'club';
  // 95 minutes ago. Forty lines a minute apart take 39 minutes, so the last is written 56 minutes
  // ago, unless the whole talk moves to the evening before.
  const from = hoursAgo(world, 95 / 60);
  world.at(from, async () => {
    const isTalkative = (id: Id) => clubs.get(id)?.enable_chat;
    const status = [GroupUserStatus.Admin, GroupUserStatus.Member];
    const own = links.of<Id>(linh.id, CLUB, { status }).map((link) => link.object_id);
    // Prefers a club that Linh belongs to, then takes one from her community. Only in the second
    // case does she have to join below.
    const found =
      own.find(isTalkative) ??
      clubs.where({ community_id: linh.community }).find((club) => isTalkative(club.id))?.id;
    // Without a club that has its chat enabled, this chat is left out and the rest of the seed
    // goes on.
    if (found == null) return;
    if (!own.includes(found))
      await world.as(linh).put(`/groups/${found}/users/${linh.id}`, { status: GroupUserStatus.Member });
    await findChat(world, name, linh, ChannelType.Group, found);
    // Linh only listens here. The speakers must be members of the club, and at least one has to
    // remain, because the remainder below can't be taken of zero.
    const talkers = membersOf(found).filter((id) => id !== linh.id);
    const people = world.people.filter(({ id }) => talkers.includes(id)).slice(0, 7);
    // With seven people the steps of three give 0, 3, 6, 2, 5, 1, 4, so everyone speaks once
    // before anyone repeats. That needs a number of people that 3 doesn't divide: with six, only 0
    // and 3 would speak.
    const lines = CLUB_EVENING.map((text, turn) => ({ by: people[(turn * 3) % people.length]!, text }));
    talk(world, name, from, MINUTE, lines);
  });
}

function withFriends(world: World, linh: Person, hanh: Person, friends: [Person, Person, Person]): void {
  const [one, two, three] = friends;
  const { now } = world;
  // The path of Linh's own membership in a chat. It recalls the chat at once, so call it inside a
  // `world.at` callback, when the chat has been made.
  const own = (name: string) => `/channels/${world.recall(`chat ${name}`)}/users/${linh.id}`;

  gather(world, 'three', now - 12 * DAY, [one, linh, two], 'Chủ nhật 3 người');
  talk(world, 'three', hoursAgo(world, 7), 9 * MINUTE, [
    { by: one, text: 'Chủ nhật này ai đi không?' },
    { by: linh, text: 'Mình đi!' },
    { by: two, shows: (id) => photoBy(two, id), text: 'Sáng nay ra sớm, nắng đẹp ghê' },
    { by: two, text: 'Nhầm nhóm, xin lỗi nha' },
    { by: linh, text: 'Đẹp quá, sân nào vậy?', answers: 2 },
    {
      by: one,
      text: 'Kèo này còn chỗ nè',
      // The meet is recalled when the attachment is built, not when the talk is planned.
      shows: () => ({
        type_id: ChannelAttachmentType.Meet,
        reference: String(world.recall('meet two spots left')),
      }),
    },
    { by: two, text: 'Mình đăng ký rồi, hẹn gặp nha' },
  ]);
  // Seven lines, 9 minutes apart, end 54 minutes after a start at least seven hours ago. By six
  // hours ago all of them exist. The photo's author deletes a line of their own, which needs no
  // admin.
  world.at(now - 6 * HOUR, () =>
    world
      .as(two)
      .put(`/channels/${world.recall('chat three')}/messages/${world.recall('line 3 of three')}/deletion`),
  );
  world.at(now - 5.5 * HOUR, () => {
    // Patched in directly: the API accepts only web URLs, and this GIF is a data URL.
    messages.patch(world.recall('line 6 of three'), { attachments: [bouncingBall()] });
  });

  gather(world, 'muted', now - 25 * DAY, [three, linh, one, two], 'Mua bán vợt cũ');
  talk(world, 'muted', hoursAgo(world, 48), 12 * MINUTE, [
    { by: three, text: 'Bán vợt 4U còn mới, 900k' },
    { by: one, text: '700 được không bạn?' },
    { by: three, text: '800, tặng kèm một ống cầu' },
  ]);
  // Muted a day before the talk above takes place, so those lines arrive in a chat that is already
  // silent.
  world.at(now - 3 * DAY, () =>
    world.as(linh).put(`${own('muted')}/notifications`, { notifications: ChannelUserNotifications.None }),
  );

  gather(world, 'archived', now - 28 * DAY, [three, linh]);
  talk(world, 'archived', hoursAgo(world, 27 * 24), 5 * MINUTE, [
    { by: three, text: 'Tìm thấy chìa khóa chưa?' },
    { by: linh, text: 'Nằm trong giày. Cảm ơn nha!' },
  ]);
  // Gathered 28 days ago, used 27 days ago and archived 26 days ago. The test of the seed expects
  // exactly one archived chat in Linh's inbox.
  world.at(now - 26 * DAY, () => world.as(linh).put(`${own('archived')}/archival`, { is_archived: true }));

  gather(world, 'read only', now - 22 * DAY, [hanh, linh, one, three], 'Sân trống hôm nay');
  // Hanh makes the request, but the path is that of Linh's membership, so it is Linh who becomes a
  // subscriber. That is why only Hanh speaks below.
  world.at(now - 21 * DAY, () => world.as(hanh).post(own('read only'), { role: ChannelUserRole.Subscriber }));
  talk(world, 'read only', world.on(linh.community, -2, 11), 3 * HOUR, [
    { by: hanh, text: 'Tân Bình: 2 sân trống 20h đến 22h' },
    { by: hanh, text: 'Phú Nhuận: 1 sân trống từ 19h' },
  ]);
}

/** A support chat in which her last question still awaits a reply. */
function withStaff(world: World, linh: Person, sofia: Person): void {
  const name = 'support';
  // A support chat is referenced by the id of the member who asks, here Linh's own.
  world.at(world.now - 5 * DAY, () => findChat(world, name, linh, ChannelType.CustomerFeedback, linh.id));
  talk(world, name, world.on(linh.community, -4, 8), 40 * MINUTE, [
    { by: linh, text: 'Hi! Could the map show which courts have a roof?' },
    { by: sofia, text: 'Good idea, I have passed it on. Which courts do you play on most?' },
    { by: linh, text: 'Mostly the ones in Phú Nhuận' },
  ]);
}
