/**
 * Supplies the clubs of the demo world as plain data, built once when the module loads. Short
 * tuples are grouped by town, and a helper turns them into full records, filling in the town and a
 * founding day worked out from the position in the list. Anything a tuple gives in its last
 * element overrides those defaults. A few names are held in a separate lookup table so that other
 * seed scripts can find the same club without repeating the string. The town ids here are matched
 * to their names by position, so both lists must keep the same order.
 */
const [HO_CHI_MINH_CITY, LOS_ANGELES, NEW_YORK, HONOLULU, TORONTO, SINGAPORE, LONDON] = [
  1, 4, 13, 10, 16, 20, 38,
];
/**
 * Sport ids. The picture code keys its playing surfaces by the same numbers, so a sport added here
 * without a surface there is drawn on the sea, as surfing (56) is.
 */
const Sports = {
  badminton: 1,
  tennis: 2,
  padel: 3,
  volleyball: 6,
  basketball: 8,
  football: 9,
  hockey: 21,
  pickleball: 36,
  golf: 43,
  surfing: 56,
};
const { badminton, basketball, football, golf, hockey, padel, pickleball, surfing, tennis, volleyball } =
  Sports;

/** A club of the demo world. */
export interface Story {
  /**
   * The community id, which clubsOf fills in.
   */
  town: number;
  /**
   * A value of Sports, not its key.
   */
  sport: number;
  name: string;
  description: string;
  /** The number of members, including the founder. */
  members: number;
  /** The key of a demo account. Defaults to someone from the town. */
  founder?: string;
  /** Days since the world began. */
  since: number;
  /**
   * Which pictures the club has. Several clubs leave it out, so readers must cope with undefined.
   */
  look?: 'emblem' | 'cover' | 'both';
  settings?: object;
}

/**
 * The order differs from Story, and sport and members are both numbers, so the compiler does not
 * notice if the two are swapped. The optional last element may set any field of Story.
 */
type Line = [sport: number, name: string, members: number, description: string, more?: Partial<Story>];

/**
 * Clubs are spaced nine days apart by their position within the town: index 0 gives day 7, index 1
 * day 16, index 17 day 160. The count restarts for each town. Because `more` is spread last, its
 * values win: Known.travelers sits at index 18 and would get day 169, but its own `since` makes it
 * 60.
 */
const clubsOf = (town: number, lines: Line[]): Story[] =>
  lines.map(([sport, name, members, description, more], index) => ({
    town,
    sport,
    name,
    members,
    description,
    since: 7 + index * 9,
    ...more,
  }));

/**
 * Several clubs share this very object, so changing it through one of them would change the others
 * too. Clubs that need further settings spread it into a new object instead.
 */
const asks = { enable_auto_approval: false };
/**
 * Shared by reference in the same way as `asks`.
 */
const isPrivate = { visibility: 2 };

/** Names of the clubs that other seed scripts look up. */
export const Known = {
  morningStar: 'Cầu lông Sao Mai',
  team: 'Đội tuyển Sao Mai',
  invitation: 'Hội cầu lông Bình Thạnh',
  request: 'Pickleball Thảo Điền',
  rated: 'Saigon Dink Society',
  travelers: 'Pickleball Travelers',
  outside: 'Nhà thi đấu Phú Thọ',
  memberGated: 'Echo Park Paddles',
  beach: 'Venice Dink Club',
  bare: 'Chủ nhật ra sân',
};

/**
 * The order matters within a town: inserting a line moves the later clubs there by nine days,
 * unless they set `since` themselves. New clubs are therefore least disruptive at the end of a
 * town's list. Known.bare is the sparse case, with its founder as the single member, an empty
 * description and neither look nor settings.
 */
export const STORIES: Story[] = [
  ...clubsOf(HO_CHI_MINH_CITY, [
    [
      badminton,
      Known.morningStar,
      34,
      'Sân Phan Đình Phùng, tối thứ Năm. Đánh vui là chính, thua thì mời nước.',
      { founder: 'hanh', look: 'both', settings: asks },
    ],
    [
      badminton,
      Known.team,
      14,
      'Dành cho anh em đi giải. Tập nghiêm túc, ăn còn nghiêm túc hơn.',
      { founder: 'hanh', look: 'emblem', settings: isPrivate },
    ],
    [
      pickleball,
      'Tao Đàn Smash Club',
      26,
      'Sân Tao Đàn, mọi trình độ. Ai cũng rủ thêm được bạn.',
      { look: 'cover', settings: { ...asks, gate_type: 2, create_meet_permission: 2 } },
    ],
    [
      pickleball,
      Known.rated,
      19,
      'Rated games every Saturday. Bring your paddle and your manners.',
      { look: 'both' },
    ],
    [badminton, Known.invitation, 12, 'Sáng sớm, trước giờ làm. Cà phê sau trận.', { settings: isPrivate }],
    [
      pickleball,
      Known.request,
      17,
      'Courts by the river, newcomers on Sundays.',
      { look: 'cover', settings: asks },
    ],
    [badminton, 'Cầu lông Công sở Q1', 15, 'Tan làm là ra sân. Có vợt cho mượn.', { look: 'emblem' }],
    [badminton, 'CLB Vợt Xanh', 11, 'Đơn, đôi, đôi nam nữ. Thứ Ba và thứ Sáu.'],
    [badminton, 'Lông Thủ Đức', 9, 'Sinh viên và người từng là sinh viên.', { settings: asks }],
    [pickleball, 'Dink & Bánh Mì', 13, 'Two hours of play, one of breakfast.', { look: 'emblem' }],
    [pickleball, 'Pickle Phú Nhuận', 8, 'Người mới được tập 30 phút đầu buổi.'],
    [football, 'FC Hẻm 47', 16, 'Sân 7 người, tối thứ Tư. Đủ đội là đá.', { look: 'both' }],
    [
      football,
      'Sài Gòn Sunday League',
      14,
      'Friendly football for locals and whoever is in town.',
      { look: 'cover' },
    ],
    [football, 'Bóng đá Văn phòng Q7', 10, 'Đá để còn sức họp sáng thứ Hai.', { settings: asks }],
    [basketball, 'Hoops Quận 3', 12, 'Sân ngoài trời, 3x3 mỗi chiều thứ Bảy.', { look: 'emblem' }],
    [basketball, 'Bóng rổ Nữ Sài Gòn', 7, 'Sân chơi cho các bạn nữ, không cần kinh nghiệm.'],
    [tennis, 'Tennis Lan Anh Buổi Sớm', 10, 'Sáu giờ sáng, mát trời, vắng sân.', { look: 'cover' }],
    [tennis, 'Đôi Lan Anh', 6, 'Bốn người một sân, xoay vòng sau mỗi set.'],
    [
      pickleball,
      Known.travelers,
      180,
      'Going somewhere? Ask who plays there. Players from seven towns and counting.',
      { founder: 'sofia', since: 60, look: 'both' },
    ],
    [
      badminton,
      Known.outside,
      41,
      'Giờ mở cửa và sân trống của nhà thi đấu Phú Thọ.',
      { founder: 'sofia', since: 30, look: 'cover', settings: { type: 2 } },
    ],
    [badminton, Known.bare, 1, '', { since: 364.9 }],
  ]),
  ...clubsOf(LOS_ANGELES, [
    [
      golf,
      'Canyon Ridge Regulars',
      12,
      'Sunday tee times and honest scorecards.',
      { founder: 'omar', look: 'both' },
    ],
    [
      pickleball,
      Known.beach,
      24,
      'Open play by the beach. We rotate, we laugh, we ice our knees.',
      { founder: 'marcus', look: 'both', settings: { gate_type: 2 } },
    ],
    [
      pickleball,
      Known.memberGated,
      15,
      'All levels, two courts, one speaker.',
      { founder: 'omar', look: 'cover', settings: { ...asks, gate_type: 2 } },
    ],
    [
      tennis,
      'Griffith Park Tennis',
      13,
      'Doubles on weekday evenings.',
      { founder: 'marcus', look: 'emblem' },
    ],
    [basketball, 'Silver Lake Runs', 14, 'Five on five, call your own fouls.', { look: 'cover' }],
    [
      volleyball,
      'Santa Monica Sands',
      11,
      'Beach doubles. Sunscreen is on us.',
      { founder: 'ida', look: 'both', settings: { enable_forum: false, enable_chat: false } },
    ],
    [
      pickleball,
      'Ladder Committee',
      6,
      'Who plans the Wednesday ladder.',
      { founder: 'marcus', settings: isPrivate },
    ],
  ]),
  ...clubsOf(NEW_YORK, [
    [tennis, 'Hudson Slip Tennis', 9, 'Sundays at nine, rain or coffee.', { look: 'cover' }],
    [pickleball, 'Brooklyn Kitchen Rules', 8, 'Stay out of it. Mostly.', { look: 'emblem' }],
  ]),
  ...clubsOf(HONOLULU, [
    [volleyball, 'Waikiki Sets', 8, 'Sunset games, slippers off.', { look: 'cover' }],
    [surfing, 'Dawn Patrol', 6, 'First light, small waves, big breakfast.'],
  ]),
  ...clubsOf(TORONTO, [
    [hockey, 'Leslieville Late Ice', 9, 'Ten at night, all winter.', { look: 'cover' }],
    [pickleball, 'Danforth Dinkers', 7, 'Church hall in winter, park in summer.', { look: 'emblem' }],
  ]),
  ...clubsOf(SINGAPORE, [
    [badminton, 'Toa Payoh Smashers', 9, 'Twice a week, shuttles shared.', { look: 'cover' }],
    [football, 'Kallang Kickabout', 8, 'Seven a side before the rain.', { look: 'emblem' }],
  ]),
  ...clubsOf(LONDON, [
    [football, 'Hackney Marshes Casuals', 9, 'Cold, muddy, cheerful.', { look: 'cover' }],
    [padel, 'Bermondsey Padel', 6, 'Four to a court, chips after.', { look: 'emblem' }],
  ]),
];
