import {
  communitiesById,
  CompetitionStatus,
  NotificationReferenceType,
  UserNotificationKey,
  type Language,
  type Seconds,
  type Uuid,
} from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { notice, type Notice } from '../../core/live/notify.ts';
import { timeText } from '../../core/dates.ts';
import { planWords, type PlanNews } from '../../core/live/planWords.ts';
import type { Competition } from '../stored.ts';

interface About {
  id: Uuid;
  name: string;
  start: Seconds;
  hasStarted: boolean;
  zone: string;
}

export const aboutCompetition = ({ id, name, start_datetime, status, community_id }: Competition): About => ({
  id,
  name,
  start: start_datetime,
  hasStarted: status === CompetitionStatus.Started,
  zone: communitiesById.get(community_id)!.timezone,
});

type Words = readonly [title: string, body: string];
type Say<Data> = (data: Data, when: string) => Words;

/** Organizers may start a competition the evening before, and then people still have to know when to come. */
const isAhead = ({ start }: About) => start > clock.now();

/** The date of the first day tells nobody anything any more. */
const isUnderWay = (data: About) => data.hasStarted && !isAhead(data);

const nameAndDate = (data: About, at: string) => (isUnderWay(data) ? data.name : `${data.name}, ${at}`);

const whenToCome: Record<Language, (data: About, when: string) => string> = {
  en: (data, at) => nameAndDate(data, at) + (data.hasStarted ? '. See who plays when.' : ''),
  vi: (data, at) => nameAndDate(data, at) + (data.hasStarted ? '. Xem khi nào ai gặp ai.' : ''),
};

/** A notification that opens the competition, optionally on a given tab. */
function plain<Data extends About>(
  key: UserNotificationKey,
  en: Say<Data>,
  vi: Say<Data>,
  tab: string | ((data: Data) => string) = '',
): Notice<Data> {
  return notice<Data>({
    key,
    en: (data) => en(data, timeText(data.start, data.zone, 'en')),
    vi: (data) => vi(data, timeText(data.start, data.zone, 'vi')),
    about: (data) => ({
      type: NotificationReferenceType.Competition,
      id: data.id,
      uri: `/overlays/competitions/competition-detail/${data.id}${typeof tab === 'string' ? tab : tab(data)}`,
      context: `competition.${data.id}`,
    }),
  });
}

const { Competitions, Essential } = UserNotificationKey;
type By = About & { by: string };
type OfTeam = By & { team: string };

export const publishedCompetitionNotice = plain<About & { club: string }>(
  Competitions,
  ({ name, club }, at) => [`${club} has a new competition`, `${name}, ${at}. Take a look.`],
  ({ name, club }, at) => [`${club} có giải đấu mới`, `${name}, ${at}. Bạn xem thử nhé.`],
);

const drawIsOut: Record<Language, (data: About, when: string) => string> = {
  en: (data, at) => (isAhead(data) ? `The draw is out. First day: ${at}.` : 'The draw is out.'),
  vi: (data, at) => (isAhead(data) ? `Đã có lịch đấu. Ngày đầu: ${at}.` : 'Đã có lịch đấu.'),
};

export const startedCompetitionNotice = plain<About>(
  Essential,
  (data, at) => [`${data.name} has started`, `${drawIsOut.en(data, at)} See when you play.`],
  (data, at) => [`${data.name} đã bắt đầu`, `${drawIsOut.vi(data, at)} Xem khi nào đến lượt bạn.`],
  '/matches',
);

/** For referees and spectators. */
export const startedMatchesNotice = plain<About>(
  Essential,
  (data, at) => [`${data.name} has started`, `${drawIsOut.en(data, at)} See who plays when.`],
  (data, at) => [`${data.name} đã bắt đầu`, `${drawIsOut.vi(data, at)} Xem khi nào ai gặp ai.`],
  '/matches',
);

export const startedWithoutYouNotice = plain<About>(
  Essential,
  ({ name }) => ['No spot this time', `${name} has started, and you're not in the draw.`],
  ({ name }) => ['Lần này không có chỗ', `${name} đã bắt đầu và bạn không có trong lịch đấu.`],
);

export const endedCompetitionNotice = plain<About>(
  Competitions,
  ({ name }) => [`${name} is over`, 'See the results and thank the people you played with.'],
  ({ name }) => [`${name} đã kết thúc`, 'Xem kết quả và cảm ơn những người đã chơi cùng bạn.'],
  '/results',
);

export const cancelledCompetitionNotice = plain<About & { message: string }>(
  Essential,
  ({ name, message }, at) => [
    `${name} was canceled`,
    `Canceled: it was planned for ${at}. ${message}`.trim(),
  ],
  ({ name, message }, at) => [`${name} bị hủy`, `Đã hủy: giải dự định vào ${at}. ${message}`.trim()],
);

/** `movesMatches` if players have seen when they play, since their matches move with the competition. */
type PlanChange = About & { news: PlanNews; movesMatches: boolean };

const changedPlan = (language: Language, data: PlanChange, at: string) =>
  planWords[language](data.name, isUnderWay(data) && !data.news.time ? '' : at, data.news);

export const changedCompetitionNotice = plain<PlanChange>(
  Essential,
  (data, at) => {
    const [title, body] = changedPlan('en', data, at);
    return [title, data.movesMatches ? `${body} See when you play.` : body];
  },
  (data, at) => {
    const [title, body] = changedPlan('vi', data, at);
    return [title, data.movesMatches ? `${body} Xem khi nào đến lượt bạn.` : body];
  },
  ({ movesMatches }) => (movesMatches ? '/matches' : ''),
);

export const restartedCompetitionNotice = plain<About>(
  Essential,
  ({ name }) => [`${name} is starting over`, 'Registration is open again and all matches have been reset.'],
  ({ name }) => [`${name} bắt đầu lại`, 'Đã mở lại đăng ký, mọi kết quả đã bị xóa.'],
);

export const invitedToCompetitionNotice = plain<By>(
  Competitions,
  (data, at) => [`${data.by} invited you to compete`, `${nameAndDate(data, at)}. Are you in?`],
  (data, at) => [`${data.by} mời bạn thi đấu`, `${nameAndDate(data, at)}. Bạn tham gia nhé?`],
);

export const joinedCompetitionNotice = plain<By & { isFreeAgent: boolean }>(
  Competitions,
  ({ by, name }) => [`${by} signed up`, name],
  ({ by, name }) => [`${by} đã đăng ký`, name],
  ({ isFreeAgent }) => (isFreeAgent ? '/participants/participants_free_agents' : '/participants'),
);

export const askedToWatchNotice = plain<By>(
  Competitions,
  ({ by, name }) => [`${by} wants to watch`, `${name}. Let them in?`],
  ({ by, name }) => [`${by} muốn vào xem`, `${name}. Bạn duyệt nhé?`],
  '/participants/spectators',
);

export const letIntoCompetitionNotice = plain<About>(
  Essential,
  (data, at) => [`You're in!`, whenToCome.en(data, at)],
  (data, at) => ['Bạn đã được duyệt!', whenToCome.vi(data, at)],
  ({ hasStarted }) => (hasStarted ? '/matches' : ''),
);

/** Also for teams that are out after the pools when the playoffs are drawn anew. */
export const newDrawNotice = plain<About>(
  Essential,
  ({ name }) => [`${name} has a new draw`, 'See who plays when.'],
  ({ name }) => [`${name} có lịch đấu mới`, 'Xem khi nào ai gặp ai.'],
  '/matches',
);

interface AboutMatch extends About {
  sides: readonly (string | null)[];
  at: Seconds | null;
  court: Record<Language, string | null>;
  /** How many more matches this is about. */
  others: number;
}

const matchName = ({ sides, others }: AboutMatch) => ({
  en: sides.map((side) => side ?? 'To be decided').join(' vs ') + moreText(others).en,
  vi: sides.map((side) => side ?? 'Chưa rõ').join(' gặp ') + moreText(others).vi,
});

const moreText = (others: number) => ({
  en: others ? ` and ${others} more ${others === 1 ? 'match' : 'matches'}` : '',
  vi: others ? ` và ${others} trận khác` : '',
});

type SayMatch<Data> = (match: string, when: string, data: Data) => Words;

const NO_TIME = { en: 'Time to be announced', vi: 'Giờ đấu sẽ báo sau' };

/** A notification about one match, or the first of several, with its time and court. */
function ofMatch<Data extends AboutMatch>(
  en: SayMatch<Data>,
  vi: SayMatch<Data>,
  withoutTime: Record<Language, string | null> = NO_TIME,
): Notice<Data> {
  const say = (data: Data, language: Language): Words => {
    const { at, zone, court, name } = data;
    const time = at == null ? withoutTime[language] : timeText(at, zone, language);
    const when = [time, court[language]].filter(Boolean).join(', ');
    const [title, body] = { en, vi }[language](matchName(data)[language], when, data);
    return [title, [body, name].filter(Boolean).join('. ')];
  };
  return plain<Data>(
    Essential,
    (data) => say(data, 'en'),
    (data) => say(data, 'vi'),
    '/matches',
  );
}

export const matchTimeNotice = ofMatch(
  (match, when) => [match, when],
  (match, when) => [match, when],
);

export const newMatchTimeNotice = ofMatch(
  (match, when) => [`${match} has a new time`, `New time: ${when}`],
  (match, when) => [`Trận ${match} đổi giờ`, `Giờ mới: ${when}`],
);

export const newCourtNotice = ofMatch(
  (match, when, { court }) => [
    `${match} has a new court`,
    when + (court.en ? '' : ', court to be announced'),
  ],
  (match, when, { court }) => [`Trận ${match} đổi sân`, when + (court.vi ? '' : ', sân sẽ báo sau')],
);

/** With the time at which people would come in vain. */
export const postponedMatchNotice = ofMatch(
  (match, when, { others }) => [
    `${match} ${others ? 'are' : 'is'} postponed`,
    `${others ? 'The first' : 'It'} was planned for ${when}. New time to be announced`,
  ],
  (match, when, { others }) => [
    `Trận ${match} bị hoãn`,
    `${others ? 'Trận đầu' : 'Trận này'} dự định vào ${when}. Giờ mới sẽ báo sau`,
  ],
);

export const removedMatchNotice = ofMatch(
  (match, when, { others }) => [`${match} ${others ? 'are' : 'is'} off`, when],
  (match, when) => [`Trận ${match} bị hủy`, when],
  { en: null, vi: null },
);

export const refereeingNotice = ofMatch(
  (match, when) => [`You referee ${match}`, when],
  (match, when) => [`Bạn làm trọng tài trận ${match}`, when],
);

export const noLongerRefereeingNotice = ofMatch(
  (match, when) => [`You no longer referee ${match}`, when],
  (match, when) => [`Bạn không còn làm trọng tài trận ${match}`, when],
  { en: null, vi: null },
);

/** For a captain, who has to find somebody else, or an opponent, who would come in vain. */
export const absentPlayerNotice = ofMatch<AboutMatch & { by: string }>(
  (match, when, { by }) => [`${by} can't make it`, `${match}: ${when}`],
  (match, when, { by }) => [`${by} không tham gia được`, `${match}: ${when}`],
);

/** For captains and organizers, who looked for somebody else. */
export const returningPlayerNotice = ofMatch<AboutMatch & { by: string }>(
  (match, when, { by }) => [`${by} can make it after all`, `${match}: ${when}`],
  (match, when, { by }) => [`${by} tham gia được rồi`, `${match}: ${when}`],
);

/** For the organizers, who have to find somebody else. */
export const absentRefereeNotice = {
  ...ofMatch<AboutMatch & { by: string }>(
    (match, when, { by }) => [`${by} can't referee ${match}`, when],
    (match, when, { by }) => [`${by} không thể làm trọng tài trận ${match}`, when],
  ),
  key: Competitions,
};

/** For the organizers, who may still look for somebody else. */
export const returningRefereeNotice = {
  ...ofMatch<AboutMatch & { by: string }>(
    (match, when, { by }) => [`${by} can referee ${match} after all`, when],
    (match, when, { by }) => [`${by} có thể làm trọng tài trận ${match} rồi`, when],
  ),
  key: Competitions,
};

/** For the organizers, when a referee leaves the competition. */
export const lostRefereeNotice = plain<By>(
  Competitions,
  ({ by, name }) => [`${by} can't referee`, name],
  ({ by, name }) => [`${by} không làm trọng tài được`, name],
  '/matches',
);

export const newMatchTimesNotice = plain<About>(
  Essential,
  ({ name }) => ['Your matches have new times', `${name}. See when and where.`],
  ({ name }) => ['Các trận của bạn có giờ mới', `${name}. Xem giờ và sân nhé.`],
  '/matches',
);

const noSpot = (reason: Record<Language, string>) =>
  plain<About>(
    Essential,
    ({ name }, at) => ['No spot this time', `${name}, ${at}. ${reason.en}`],
    ({ name }, at) => ['Lần này chưa có chỗ', `${name}, ${at}: ${reason.vi}`],
  );

export const notInCompetitionNotice = noSpot({
  en: 'The organizers took you off the list.',
  vi: 'ban tổ chức đã đưa bạn ra khỏi danh sách.',
});

export const declinedRequestNotice = noSpot({
  en: "The organizers didn't accept your request.",
  vi: 'ban tổ chức không duyệt yêu cầu của bạn.',
});

/** A mark for the organizers. It takes nobody out. */
export const notEligibleNotice = plain<About>(
  Essential,
  (data, at) => [
    "You're marked as not eligible",
    `${nameAndDate(data, at)}. Is that wrong? Message the organizers.`,
  ],
  (data, at) => [
    'Bạn bị đánh dấu là không đủ điều kiện',
    `${nameAndDate(data, at)}. Có nhầm lẫn? Nhắn ban tổ chức nhé.`,
  ],
);

export const eligibleNotice = plain<About>(
  Essential,
  (data, at) => ["You're eligible after all", nameAndDate(data, at)],
  (data, at) => ['Bạn đủ điều kiện rồi', nameAndDate(data, at)],
);

export const newStaffNotice = plain<About>(
  Essential,
  (data, at) => [
    `You're helping run ${data.name}`,
    `You're on the staff now.${isUnderWay(data) ? '' : ` It starts ${at}.`}`,
  ],
  (data, at) => [
    `Bạn cùng tổ chức ${data.name}`,
    `Bạn đã vào ban tổ chức.${isUnderWay(data) ? '' : ` Giải bắt đầu lúc ${at}.`}`,
  ],
  '/participants/participants_staff',
);

export const noLongerStaffNotice = plain<About>(
  Essential,
  ({ name }) => [`You're no longer helping run ${name}`, 'Thanks for all you did.'],
  ({ name }) => [`Bạn không còn trong ban tổ chức ${name}`, 'Cảm ơn bạn đã góp sức.'],
);

export const tookOverCompetitionNotice = plain<About>(
  Essential,
  ({ name }) => [`You now run ${name}`, "Its last organizer has left, so it's yours to look after."],
  ({ name }) => [`Giờ bạn tổ chức ${name}`, 'Người tổ chức trước đã rời đi, nên nhờ bạn lo tiếp nhé.'],
);

/** In singles, the name of a team is its player's. */
export const newTeamNotice = plain<OfTeam>(
  Competitions,
  ({ team, name }) => [`${team} wants to play`, `${name}. Confirm them?`],
  ({ team, name }) => [`${team} muốn tham gia`, `${name}. Bạn xác nhận nhé?`],
  '/participants/teams_pending',
);

/** `isOther` for those who are not in the team. */
export const confirmedTeamNotice = plain<About & { team: string; isOther?: boolean }>(
  Essential,
  (data, at) => [`${data.team} is confirmed`, whenToCome.en(data, at)],
  (data, at) => [`${data.team} đã được xác nhận`, whenToCome.vi(data, at)],
  ({ isOther, hasStarted }) =>
    hasStarted ? '/matches' : isOther ? '/participants' : '/participants/your_team',
);

export const unconfirmedTeamNotice = plain<About>(
  Essential,
  ({ name }, at) => [
    "Your spot isn't confirmed anymore",
    `${name}, ${at}. You're waiting for the organizers again.`,
  ],
  ({ name }, at) => [
    'Chỗ của bạn không còn được xác nhận',
    `${name}, ${at}. Bạn chờ ban tổ chức quyết định lại nhé.`,
  ],
);

export const invitedToTeamNotice = plain<OfTeam>(
  Competitions,
  (data, at) => [`${data.by} wants you on ${data.team}`, nameAndDate(data, at)],
  (data, at) => [`${data.by} mời bạn vào ${data.team}`, nameAndDate(data, at)],
  '/participants/your_team',
);

/** `isOther` for organizers, if the team has no captain yet. */
export const askedToJoinTeamNotice = plain<OfTeam & { isOther?: boolean }>(
  Competitions,
  ({ by, team, name }) => [`${by} wants to join ${team}`, name],
  ({ by, team, name }) => [`${by} xin vào ${team}`, name],
  ({ isOther }) => (isOther ? '/participants/teams_pending' : '/participants/your_team'),
);

export const joinedTeamNotice = plain<About & { team: string }>(
  Essential,
  (data, at) => [`You're playing for ${data.team}`, whenToCome.en(data, at)],
  (data, at) => [`Bạn chơi cho ${data.team}`, whenToCome.vi(data, at)],
  ({ hasStarted }) => (hasStarted ? '/matches' : '/participants/your_team'),
);

/** Without the date, at which they would come in vain. They read it once the organizers have confirmed the team. */
export const joinedPendingTeamNotice = plain<About & { team: string }>(
  Essential,
  ({ team, name }) => [
    `You're playing for ${team}`,
    `${name}. The organizers still have to confirm the team.`,
  ],
  ({ team, name }) => [`Bạn chơi cho ${team}`, `${name}. Đội còn chờ ban tổ chức xác nhận.`],
  '/participants/your_team',
);

/** For the captain, who may still be looking for somebody. */
export const newTeammateNotice = plain<OfTeam>(
  Competitions,
  ({ by, team, name }) => [`${by} is playing for ${team}`, name],
  ({ by, team, name }) => [`${by} chơi cho ${team}`, name],
  '/participants/your_team',
);

/** For the captain, who has to find somebody else. */
export const leftTeamNotice = plain<OfTeam>(
  Competitions,
  ({ by, team, name }) => [`${by} can't play for ${team}`, name],
  ({ by, team, name }) => [`${by} không chơi cho ${team} được`, name],
  '/participants',
);

/** In singles, the name of a team is its player's. */
export const withdrawnTeamNotice = plain<About & { team: string }>(
  Competitions,
  ({ team, name }) => [`${team} withdrew`, name],
  ({ team, name }) => [`${team} đã rút`, name],
  '/participants',
);

/** For those who would come in vain. */
export const withdrawnOpponentNotice = { ...withdrawnTeamNotice, key: Essential };

export const teamOutNotice = plain<About & { team: string }>(
  Essential,
  ({ team, name }) => [`${team} is out of ${name}`, 'The organizers took your team off the list.'],
  ({ team, name }) => [`${team} không còn trong ${name}`, 'Ban tổ chức đã đưa đội bạn ra khỏi danh sách.'],
);

export const notOnTeamNotice = plain<About & { team: string }>(
  Essential,
  ({ team, name }) => ['No spot this time', `${name}: you're not on ${team}.`],
  ({ team, name }) => ['Lần này chưa có chỗ', `${name}: bạn không ở trong đội ${team}.`],
);
