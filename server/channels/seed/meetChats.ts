import { ChannelType, MeetParticipantStatus } from '../../../contract/index.ts';
import { meetOf } from '../../meets/seed/gathering.ts';
import type { World } from '../../world/World.ts';
import { findChat, talk } from './talk.ts';

const MINUTE = 60;
const HOUR = 3600;
const [HO_CHI_MINH_CITY, LOS_ANGELES] = [1, 4];

/** Speaker 0 is the host; the others count through the confirmed players who have no demo account. */
type Line = [speaker: number, text: string];
type Chat = [meet: string, community: number, hoursAgo: number, lines: Line[]];

const CHATS: Chat[] = [
  [
    'ida tonight',
    LOS_ANGELES,
    1.5,
    [
      [0, 'Courts 3 and 4 are confirmed. The gate code is 2468'],
      [1, 'Is the lot still closed?'],
      [0, 'It is open again, and free after six'],
      [2, 'I may be ten minutes late, start without me'],
      [3, 'I have room for two from Silver Lake if anybody needs a ride'],
    ],
  ],
  [
    'ida hosts',
    LOS_ANGELES,
    30,
    [
      [1, 'Can we work on float serves? Mine floats into the net'],
      [0, 'That is the first half hour. Bring a sweater, the sand is cold that early'],
      [2, 'I will bring coffee'],
    ],
  ],
  [
    'next ladder',
    LOS_ANGELES,
    44,
    [
      [0, 'That makes eight of us. Same courts as last week'],
      [2, 'Did anybody pick up a green water bottle last time?'],
      [0, 'It is in my bag. It has been to two tournaments since'],
    ],
  ],
  [
    'guests',
    LOS_ANGELES,
    23,
    [
      [1, 'Jules has never held a paddle. Is that okay?'],
      [0, 'That is what this evening is for. I have four spare paddles'],
      [2, 'Sam played tennis in college, so watch out'],
    ],
  ],
  [
    'cancelled',
    LOS_ANGELES,
    3.5,
    [
      [1, 'Have you seen the forecast?'],
      [0, 'Rain all day, and these courts take hours to dry. I am calling it off, sorry everybody'],
    ],
  ],
  [
    'shared costs',
    LOS_ANGELES,
    40,
    [
      [0, 'I paid $96 for the two courts, so it is $12 each. Add your receipt when you have sent it'],
      [1, 'Sent!'],
      [5, 'Can I give you cash on the night?'],
      [0, 'Of course'],
    ],
  ],
  [
    'club night',
    LOS_ANGELES,
    26,
    [
      [0, 'The teams are drawn. You will see them two hours before we start'],
      [3, 'Not even a hint?'],
      [0, 'You are on one of them'],
    ],
  ],
  [
    'full',
    HO_CHI_MINH_CITY,
    30,
    [
      [0, 'Đủ 8 người rồi nhé. Mình đặt sân 1 và 2'],
      [1, 'Cầu loại nào vậy chị?'],
      [0, 'Cầu lông vũ tốc độ 77, chị mang hai ống'],
      [2, 'Em xin trễ 10 phút, tan làm hơi muộn'],
    ],
  ],
  [
    'paid per person',
    HO_CHI_MINH_CITY,
    24,
    [
      [0, 'Buổi này HLV dạy cú thứ ba và cách đứng lưới'],
      [1, 'Mình chưa có vợt, mượn được không?'],
      [0, 'Có sẵn nhé. Học phí mọi người chuyển khoản trước giúp mình'],
    ],
  ],
  [
    'two spots left',
    HO_CHI_MINH_CITY,
    36,
    [
      [0, 'Còn hai chỗ, mọi người rủ thêm bạn nhé'],
      [2, 'Để mình hỏi mấy bạn cùng công ty'],
    ],
  ],
];

export function meetChats(world: World): void {
  for (const [key, community, hoursAgo, lines] of CHATS) {
    const from = world.daytime(community, world.now - hoursAgo * HOUR) + MINUTE;
    world.at(from, async () => {
      const { id, participants, created_by } = meetOf(world, key);
      const host = world.people.find((person) => person.id === created_by)!;
      const confirmed = participants
        .filter(({ status, is_host }) => status === MeetParticipantStatus.Approved && !is_host)
        .flatMap((entry) => world.people.filter((each) => each.id === entry.reference_id && !each.key));
      const speakers = [host, ...confirmed];
      await findChat(world, key, host, ChannelType.Meet, id);
      const said = lines.map(([speaker, text]) => ({ by: speakers[speaker]!, text }));
      talk(world, key, from, 4 * MINUTE, said);
    });
  }
}
