/*
 * Holds the demo posts as plain data, along with the shape that each one follows. The seeding code
 * walks the list in order, finds the feed, author and attachments by name, and sends the rest
 * through the ordinary content routes. The limits on real posts therefore apply here too: HTML
 * bodies are cleaned, poll answers have a maximum length, and a poll holds at most 50 options. A
 * story describes only the outcome, such as how many people react, and leaves the choice of those
 * people to the seeding code.
 */
import { ContentPrivacyLevel, ContentReaction, ContentType } from '../../../contract/index.ts';
import { Known } from '../../groups/seed/clubs.ts';

/**
 * Stories that are neither an announcement nor a question leave their type out.
 */
const { Announcement, Question } = ContentType;
/**
 * These serve as computed keys in the reactions below, so a story's counts are stored under the
 * values that the reactions route accepts.
 */
const { Heart, Laugh, Pray, Sad, Shocked, Victory } = ContentReaction;
/**
 * Sport ids, sent as sport_id and compared with the sports that each person plays. With an id that
 * nobody in the demo world plays, a story would have no readers and no random author to pick.
 */
const [BADMINTON, PICKLEBALL] = [1, 36];
/**
 * A viewer may read such a post if their role number is no higher than this level. Somebody
 * without a role is compared as Public. The author and people who manage content can read it
 * regardless.
 */
const ONLY_MEMBERS = ContentPrivacyLevel.Subscribers;

/** A post in the demo world. */
export interface Story {
  /** The feed, by the names that other seed scripts registered. Empty for the app's news feed. */
  where: { club?: string; competition?: string; sport?: number; region?: string };
  /**
   * Fractions are allowed: 0.2 is 17,280 seconds, or 4 hours and 48 minutes before the world's
   * present. Leave room for what follows, since comments come 15 minutes apart, reactions 30
   * minutes after the post and votes after 45. Five comments need 75 minutes, or about 0.052 days.
   * Replies that would come later than a minute before the present are moved back to that minute,
   * so a post newer than that would come after its own replies.
   */
  daysAgo: number;
  /** The key of a demo account. Defaults to a random reader of the feed. */
  by?: string;
  /**
   * An announcement needs an author with the right role in the feed, as ordinary club members are
   * refused. Name one with "by" for each announcement, because a randomly chosen reader may not
   * hold that role.
   */
  type?: ContentType;
  /**
   * The readers drawn from the feed must be able to read the post at this level. Their comments,
   * reactions and votes pass the same read check as anybody's, and are refused if it fails.
   */
  level?: ContentPrivacyLevel;
  /**
   * Also part of the subject from which each photo is made, so a new title gives the story's
   * photos new subjects.
   */
  title?: string;
  /**
   * HTML, unlike the comments, which are plain text. If left out, the post is sent with an empty
   * body.
   */
  body?: string;
  /** Each option with its number of votes. */
  poll?: { answers: readonly (readonly [answer: string, votes: number])[]; one?: boolean };
  /**
   * How many pictures to create for the post. They come before the items in "shows": five photos
   * and two named items make seven attachments, with the pictures first.
   */
  photos?: number;
  /** Attachments, by the names that other seed scripts registered. */
  shows?: readonly string[];
  /**
   * In the order they are posted. If "by" is set, the second, fourth and later even ones are
   * written by the post's author, so write them as a conversation. In the first story, a reader
   * asks where to park, hanh answers, and another reader confirms. Without "by", every comment
   * comes from a reader, and the same readers come round again once all have written.
   */
  comments?: readonly string[];
  /**
   * How many readers leave each reaction. A reader gives only one, so 16 hearts and 3 prayers take
   * 19 different people. At most 30 readers are drawn for a story, fewer in a small feed, and
   * counts beyond that are cut short without an error. Poll votes draw on the same readers but are
   * counted separately.
   */
  reactions?: Partial<Record<ContentReaction, number>>;
}

/**
 * The order here need not follow time, since daysAgo places each post. It still matters, because a
 * story's position seeds its random author and readers: adding one at the end leaves the others as
 * they are, while inserting one shifts all that follow. Names under "where" leave out the type,
 * but those under "shows" start with it, as in "club" followed by the club's name. Keep the
 * answers within a poll distinct, because duplicates are merged into one option, which in a
 * single-choice poll or any other would then collect the votes of both.
 */
export const STORIES: readonly Story[] = [
  {
    where: { club: Known.morningStar },
    by: 'hanh',
    daysAgo: 0.2,
    type: Announcement,
    title: 'Tuần sau đổi sân',
    body: '<p>Sân cũ sơn lại mặt. <b>Thứ Năm tuần sau</b> mình qua sân bên cạnh, vẫn 19 giờ.</p><p>Ai chưa biết đường thì nhắn mình nhé.</p>',
    comments: ['Chị ơi gửi xe chỗ nào ạ?', 'Hầm B2, như lần trước nha', 'Đã rõ!'],
    reactions: { [Victory]: 8, [Pray]: 3 },
  },
  {
    where: { club: Known.morningStar },
    daysAgo: 0.6,
    type: Question,
    title: 'Sau buổi thứ Năm ăn gì?',
    poll: {
      answers: [
        ['Bún bò', 6],
        ['Cơm tấm', 4],
        ['Về ngủ', 2],
      ],
      one: true,
    },
    comments: ['Bún bò muôn năm', 'Ai bầu "Về ngủ" đứng ra đây'],
    reactions: { [Laugh]: 5 },
  },
  {
    where: { club: Known.morningStar },
    daysAgo: 1.7,
    title: 'Ảnh tối qua',
    body: '<p>Bốn ván, ba ván phải phân định ở điểm cuối. Cảm ơn cả nhà!</p>',
    photos: 3,
    comments: ['Tấm thứ hai mình nhắm mắt rồi', 'Nhắm mắt mà vẫn thắng mới ghê'],
    reactions: { [Heart]: 9, [Laugh]: 2 },
  },
  {
    where: { club: Known.morningStar },
    by: 'linh',
    daysAgo: 2.4,
    type: Question,
    title: 'Ai có vợt cho bạn mình mượn một buổi?',
    body: '<p>Bạn mình mới chơi, tay phải, thích vợt nhẹ.</p>',
    comments: ['Mình có một cây 4U, mai mang ra', 'Cảm ơn bạn nhiều!'],
    reactions: { [Heart]: 2 },
  },
  {
    where: { club: Known.morningStar },
    daysAgo: 2.7,
    title: 'Tuần này còn hai chỗ',
    body: '<p>Đánh đôi, nhịp vừa phải. Nhớ mang nước, máy bán nước vẫn hỏng.</p>',
    shows: ['meet two spots left'],
    reactions: { [Victory]: 4 },
  },
  {
    where: { club: Known.team },
    by: 'hanh',
    daysAgo: 1.1,
    type: Announcement,
    level: ONLY_MEMBERS,
    title: 'Đội hình thứ Bảy',
    body: '<p>Có mặt trước 30 phút để khởi động. Áo xanh, quần nào cũng được.</p>',
    comments: ['Em có mặt', 'Áo xanh đậm hay nhạt chị?'],
    reactions: { [Victory]: 6 },
  },
  {
    where: { club: Known.team },
    daysAgo: 5.2,
    level: ONLY_MEMBERS,
    type: Question,
    title: 'Tập thêm tối nào?',
    poll: {
      answers: [
        ['Thứ Ba', 5],
        ['Thứ Tư', 3],
        ['Thứ Sáu', 4],
      ],
    },
    comments: ['Thứ Ba mình đến muộn 15 phút'],
  },
  {
    where: { sport: BADMINTON },
    daysAgo: 0.9,
    type: Question,
    title: 'How tight do you string your racket?',
    body: '<p>I went from 24 to 27 lbs and now my elbow has opinions.</p>',
    poll: {
      answers: [
        ['22 to 24', 7],
        ['25 to 27', 9],
        ['28 and more', 2],
      ],
      one: true,
    },
    comments: ['24, and my elbow sends its regards', 'Go back down and hit cleaner'],
    reactions: { [Laugh]: 6, [Sad]: 1 },
  },
  {
    where: { sport: BADMINTON },
    daysAgo: 4.3,
    title: 'Three drills for a steadier backhand',
    body: '<ol><li>Shadow swings, ten a side</li><li>Clears from the corner, no smashing</li><li>Half court, backhand only</li></ol><p>More of them: https://example.com/backhand</p>',
    comments: ['Number three hurt my pride', 'Tried them last night, they help'],
    reactions: { [Heart]: 7, [Victory]: 4 },
  },
  {
    where: { sport: BADMINTON, region: 'Vietnam' },
    daysAgo: 1.4,
    title: 'Cầu lông Sài Gòn cuối tuần này',
    body: '<p>Trời mưa cả hai ngày, sân trong nhà kín chỗ nhanh lắm. Đặt sớm nhé!</p>',
    comments: ['Sân Quận 3 còn chỗ sáng Chủ nhật'],
    reactions: { [Pray]: 4, [Shocked]: 1 },
  },
  {
    where: { sport: BADMINTON, region: 'Vietnam' },
    daysAgo: 6.5,
    type: Question,
    title: 'Mua cầu ở đâu giá tốt?',
    comments: ['Chợ Bà Chiểu, mua cả thùng', 'Nhớ thử trước, có lô bay lệch'],
    reactions: { [Heart]: 1 },
  },
  {
    where: { competition: 'singles' },
    by: 'hanh',
    daysAgo: 2.2,
    type: Announcement,
    title: 'Giờ thi đấu',
    body: '<p>Trận đầu 8 giờ, có mặt trước 20 phút. Cầu do ban tổ chức lo.</p>',
    comments: ['Có chỗ gửi đồ không chị?', 'Có tủ khóa, nhớ mang ổ khóa'],
    reactions: { [Victory]: 3 },
  },
  {
    where: { competition: 'singles' },
    by: 'linh',
    daysAgo: 1.5,
    type: Question,
    title: 'Ai tập đơn chung tối thứ Hai?',
    comments: ['Mình! Nhưng nhẹ tay thôi nhé'],
    reactions: { [Heart]: 2 },
  },
  {
    where: { competition: 'pools today' },
    by: 'marcus',
    daysAgo: 0.15,
    type: Announcement,
    title: 'Water is at court 2',
    body: '<p>So is the sunscreen. Playoffs begin right after the last pool match.</p>',
    comments: ['Best organizer', 'Is there coffee, too?'],
    reactions: { [Heart]: 6 },
  },
  {
    where: { sport: BADMINTON },
    daysAgo: 7.4,
    type: Question,
    title: 'Feather or nylon for practice?',
    poll: {
      answers: [
        ['Feather', 6],
        ['Nylon', 8],
      ],
      one: true,
    },
    comments: ['Nylon, my wallet decided'],
  },
  {
    where: { sport: BADMINTON, region: 'Vietnam' },
    daysAgo: 10.3,
    title: 'Cảm ơn người lạ đã trả lại cây vợt',
    body: '<p>Mình để quên ở sân tối qua, sáng nay có người mang tới tận nơi.</p>',
    comments: ['Dân cầu lông là thế mà'],
    reactions: { [Heart]: 16, [Pray]: 3 },
  },
  {
    where: { sport: PICKLEBALL },
    by: 'ida',
    daysAgo: 0.7,
    title: 'Unpopular opinion: the lob is fine',
    body: '<p>If you can see it coming and still miss it, that is not the lob’s fault.</p>',
    comments: ['Delete this', 'Said somebody tall', 'I feel seen, and lobbed'],
    reactions: { [Laugh]: 11, [Shocked]: 4 },
  },
  {
    where: { sport: PICKLEBALL },
    daysAgo: 2.9,
    type: Question,
    title: 'Indoor or outdoor balls on a windy day?',
    poll: {
      answers: [
        ['Outdoor', 10],
        ['Indoor', 2],
        ['I stay in bed', 5],
      ],
      one: true,
    },
    reactions: { [Laugh]: 3 },
  },
  {
    where: { sport: PICKLEBALL },
    daysAgo: 8.2,
    title: 'Found at the courts: one left shoe',
    body: '<p>Size 42, blue, smells like a long rally.</p>',
    photos: 1,
    comments: ['Mine. I wondered why I limped home'],
    reactions: { [Laugh]: 14 },
  },
  {
    where: { club: 'Venice Dink Club' },
    by: 'marcus',
    daysAgo: 0.4,
    type: Announcement,
    title: 'Ladder on Wednesday, 7 pm',
    body: '<p>Four courts, seven rounds. Come a little early, we draw the first round at 6:50.</p>',
    comments: ['I will be there', 'Can I bring a friend?', 'Bring two'],
    reactions: { [Victory]: 7 },
  },
  {
    where: { club: 'Venice Dink Club' },
    daysAgo: 2.1,
    title: 'Photos from the beach session',
    photos: 4,
    comments: ['The seagull has better footwork than me'],
    reactions: { [Heart]: 8, [Laugh]: 5 },
  },
  {
    where: { club: 'Venice Dink Club' },
    daysAgo: 4.8,
    type: Question,
    title: 'New net: who chips in?',
    body: '<p>The old one has been repaired with shoelaces. Twice.</p>',
    poll: {
      answers: [
        ['Count me in', 8],
        ['I can carry it', 3],
      ],
    },
    comments: ['Those were my shoelaces'],
    reactions: { [Pray]: 5 },
  },
  {
    where: { club: 'Tao Đàn Smash Club' },
    daysAgo: 3.1,
    title: 'Chào thành viên mới!',
    body: '<p>Tuần này có bốn bạn mới. Ra sân nhớ rủ các bạn đánh cùng nhé.</p>',
    comments: ['Chào cả nhà, mình là Phúc', 'Chào Phúc!'],
    reactions: { [Heart]: 6 },
  },
  {
    where: { club: Known.rated },
    daysAgo: 2.6,
    type: Question,
    title: 'Does a rating make you play better or worse?',
    comments: ['Worse on Saturday, better on Sunday', 'It makes me count. Constantly'],
    reactions: { [Laugh]: 3, [Sad]: 2 },
  },
  {
    where: { club: 'FC Hẻm 47' },
    daysAgo: 1.9,
    title: 'Thắng 5–4 phút cuối',
    body: '<p>Thủ môn ghi bàn. Không ai tin, nhưng có ảnh.</p>',
    photos: 2,
    comments: ['Ảnh mờ quá, chưa tin'],
    reactions: { [Victory]: 9, [Shocked]: 5 },
  },
  {
    where: {},
    by: 'sofia',
    daysAgo: 1.2,
    type: Announcement,
    title: 'Vote where you post',
    body: '<p>Posts can ask a question now: add a few answers and let everybody choose. You can let others add answers, too.</p>',
    reactions: { [Heart]: 12, [Victory]: 6 },
  },
  {
    where: {},
    by: 'sofia',
    daysAgo: 9,
    type: Announcement,
    title: 'Weekly schedules for clubs',
    body: '<p>Plan once, play every week. Find it in your club under <i>Activities</i>.</p>',
    reactions: { [Heart]: 9 },
  },
  {
    where: { sport: PICKLEBALL, region: 'Western USA' },
    daysAgo: 3.3,
    type: Question,
    title: 'Driving from San Diego to LA on Saturday, any room for one?',
    comments: ['Venice, 10 am, just show up', 'We always need one more'],
    reactions: { [Heart]: 4 },
  },
  {
    where: { club: Known.morningStar },
    by: 'hanh',
    daysAgo: 11,
    title: 'Quy tắc nhỏ của CLB',
    body: '<ul><li>Đến muộn thì nhắn</li><li>Điểm do người thua đọc</li><li>Ai cũng được đánh</li></ul>',
    comments: ['Quy tắc số 3 là lý do mình ở đây'],
    reactions: { [Heart]: 15, [Pray]: 4 },
  },
  {
    where: { club: Known.morningStar },
    by: 'hanh',
    daysAgo: 0.8,
    title: 'Vài điều cho thành viên mới',
    body:
      '<p>Tháng này CLB có thêm nhiều bạn mới, nên mình ghi lại mấy điều cho dễ nhớ.</p>' +
      '<h3>Trước buổi chơi</h3><ul><li>Đăng ký trước <b>12 giờ trưa</b> để mình kịp đặt sân.</li>' +
      '<li>Bận thì bấm huỷ sớm, nhường chỗ cho bạn đang chờ.</li><li>Mang giày đế không để lại vết.</li></ul>' +
      '<h3>Trên sân</h3><ul><li>Khởi động ít nhất mười phút.</li><li>Mỗi ván 21 điểm, xong thì đổi người.</li>' +
      '<li>Cầu hỏng bỏ vào ống cạnh cột lưới.</li></ul>' +
      '<p>Tiền sân chia đều sau buổi chơi. <i>Có gì chưa rõ cứ hỏi Linh nhé.</i></p>',
    shows: ['player linh'],
    comments: [
      'Em mới tập hai tháng thì vào nhóm nào ạ?',
      'Em cứ ra sân, chị xếp cặp cho nhé',
      'Sân có chỗ tắm không chị?',
      'Có, ở cuối hành lang. Nhớ mang khăn',
      'Cảm ơn chị, hẹn cả nhà thứ Năm!',
    ],
    reactions: { [Pray]: 6, [Heart]: 4 },
  },
  {
    where: { sport: BADMINTON, region: 'Vietnam' },
    by: 'hanh',
    daysAgo: 1.3,
    title: 'Rủ cả nhà đi xem giải đơn',
    body: '<p>CLB mình có mấy bạn dự giải. Ai rảnh thì ra cổ vũ nhé!</p>',
    photos: 5,
    shows: ['competition singles', `club ${Known.morningStar}`],
    reactions: { [Victory]: 5 },
  },
  {
    where: { club: 'Venice Dink Club' },
    by: 'marcus',
    daysAgo: 1.1,
    type: Question,
    title: 'Which night for the new ladder?',
    body: '<p>We have courts 3 and 4 from next month on. Most votes wins.</p>',
    poll: {
      answers: [
        ['Monday, 6:30 pm', 2],
        ['Tuesday, 7 pm', 5],
        ['Wednesday, 7 pm', 1],
        ['Thursday, 8 pm', 3],
        ['Sunday morning', 1],
      ],
    },
    reactions: { [Victory]: 3 },
  },
  {
    where: { club: Known.memberGated },
    by: 'omar',
    daysAgo: 0.5,
    title: 'Fresh paint on both courts',
    body: '<p>The city finished a week early. Non-marking shoes only, please, at least until the first scuff.</p>',
    photos: 2,
    comments: ['They look faster already', 'Same speed, fewer excuses'],
    reactions: { [Heart]: 7, [Victory]: 3 },
  },
  {
    where: { competition: 'beach league' },
    by: 'omar',
    daysAgo: 1.6,
    type: Announcement,
    title: 'Sunburnt have left the league',
    body: '<p>Two of them are moving away. Their remaining matches count as forfeits, so you get that evening off.</p>',
    comments: ['We will miss their snacks'],
    reactions: { [Sad]: 5 },
  },
];
