import {
  Colors,
  communitiesById,
  CompetitionMatchTeamStatus,
  CompetitionPrivacy,
  CompetitionStage,
  CompetitionStatus,
  forfeitedSides,
  isInBracket,
  sportsById,
  timesOf,
  type Language,
} from '../../../contract/index.ts';
import { languageOf, type User } from '../../core/data/users.ts';
import { provesToken } from '../../core/auth/permissions.ts';
import { renderWithText, type Words } from '../../media/index.ts';
import { dayText, timeText } from '../../core/dates.ts';
import { locationRecord } from '../../core/locations.ts';
import { competitionSheets } from '../../meets/index.ts';
import { byId } from '../engine/index.ts';
import { isDrawOpen } from '../records.ts';
import { courtOf, faceOf, isPoolPlay, sideOf } from './sides.ts';
import { competitions, matchesOf, teamsOf, type Competition, type Match } from '../stored.ts';

const { Bye } = CompetitionMatchTeamStatus;

const WORDS = {
  en: {
    round: 'Round',
    pool: 'Pool',
    playoffs: 'Playoffs',
    consolation: 'Consolation',
    lastRounds: ['Final', 'Semifinal', 'Quarterfinal'],
    thirdPlace: 'Third-place match',
    holes: 'Holes won',
    bye: 'Bye',
    open: 'TBD',
  },
  vi: {
    round: 'Vòng',
    pool: 'Bảng',
    playoffs: 'Vòng loại trực tiếp',
    consolation: 'Nhánh an ủi',
    lastRounds: ['Chung kết', 'Bán kết', 'Tứ kết'],
    thirdPlace: 'Trận tranh hạng ba',
    holes: 'Số hố thắng',
    bye: 'Miễn đấu',
    open: 'Chưa rõ',
  },
};

const nameOf = (match: Match, side: 1 | 2): string | null => {
  const team = sideOf(match, side);
  return team && faceOf(team).name;
};

/** The stage, and the match's place in it, with the names that the app shows. */
function titleOf(
  { name, stage, round, number, group }: Match,
  competition: Competition,
  all: readonly Match[],
  language: Language,
): (string | null)[] {
  const words = WORDS[language];
  const { theme } = competition;
  const roundTitle = round ? `${words.round} ${round}` : null;
  const stageTitle = {
    [CompetitionStage.Regular]: theme.pool_stage_name?.trim() || null,
    [CompetitionStage.Playoff]: theme.playoffs_stage_name?.trim() || words.playoffs,
    [CompetitionStage.Consolation]: theme.consolation_stage_name?.trim() || words.consolation,
  }[stage];
  if (!isInBracket({ stage }, competition)) {
    if (!isPoolPlay(competition)) return [name ?? roundTitle];
    return [
      stageTitle,
      name ?? (group ? `${words.pool} ${group}` : null),
      timesOf(competition) > 1 ? roundTitle : null,
    ];
  }
  const fromEnd =
    Math.max(...all.filter((each) => each.stage === stage).map((each) => each.round ?? 0)) - (round ?? 0);
  const place = fromEnd === 0 && number === 2 ? words.thirdPlace : (words.lastRounds[fromEnd] ?? roundTitle);
  return [isPoolPlay(competition) ? stageTitle : null, name ?? (round ? place : null)];
}

/** Score sheets omit byes, and removed and forfeited matches. */
competitionSheets.implement((id, token, language) => {
  const competition = competitions.get(id);
  if (!competition) return null;
  const { timezone } = communitiesById.get(competition.community_id)!;
  const facts = [timeText(competition.start_datetime, timezone, language)];
  const { privacy, status } = competition;
  const isPublic = privacy === CompetitionPrivacy.Public && status !== CompetitionStatus.Draft;
  const isOpen = isPublic || provesToken(token, competition);
  const areNamed = isOpen && isDrawOpen(competition);
  const place = isOpen ? locationRecord(competition.location_id)?.name : null;
  const all = matchesOf(id);
  const teams = byId(teamsOf(id));
  const points = sportsById.get(competition.sport_id)?.points_term ? WORDS[language].holes : null;
  return {
    title: competition.name,
    sport_id: competition.sport_id,
    facts: place ? [...facts, place] : facts,
    matches: all
      .filter((match) => !match.is_removed && match.team1_status !== Bye && match.team2_status !== Bye)
      .filter((match) => !forfeitedSides(match, teams).includes(true))
      .map((match) => ({
        heading: isOpen
          ? [
              ...titleOf(match, competition, all, language),
              match.start_datetime && timeText(match.start_datetime, timezone, language),
              courtOf(competition, match, language),
            ].map((part) => part || null)
          : [],
        sets: isOpen ? match.scores.map(({ label }, index) => label || (index ? null : points)) : [],
        sides: [1, 2].map((side) => ({
          name: (areNamed && nameOf(match, side as 1 | 2)) || '',
          colour: null,
          scores: areNamed ? match.scores.map((set) => set[`team${side as 1 | 2}_score`]) : [],
        })) as never,
      })),
  };
});

const [WIDTH, HEIGHT, EDGE] = [1080, 1080, 70];
const { YELLOW, BLUE } = Colors;
const [INK, GREY] = ['#16130A', '#5D5947'];

/** A shareable image of a match's teams and result. */
export function matchPicture(match: Match, competition: Competition, viewer: User): () => Promise<Buffer> {
  const language = languageOf(viewer);
  const { timezone } = communitiesById.get(competition.community_id)!;
  const when = dayText(match.start_datetime ?? competition.start_datetime, timezone, language);
  const middle = WIDTH / 2;
  const words: Words[] = [
    { text: 'zumaro', x: EDGE, top: 56, size: 52, weight: 800, colour: BLUE },
    { text: when, x: WIDTH - EDGE, align: 'right', top: 68, size: 32, colour: INK },
    {
      text: competition.name,
      x: middle,
      align: 'center',
      top: 190,
      size: 52,
      weight: 800,
      colour: INK,
      width: WIDTH - 2 * EDGE,
    },
    {
      text: courtOf(competition, match, language) ?? '',
      x: middle,
      align: 'center',
      top: 270,
      size: 32,
      colour: GREY,
    },
  ];
  const sets = match.scores.filter((set) => set.team1_score != null || set.team2_score != null).slice(-5);
  const boxes = ([1, 2] as const).map((side, row) => {
    const top = 380 + row * 250;
    const nobody = match[`team${side}_status`] === Bye ? WORDS[language].bye : WORDS[language].open;
    const right = WIDTH - EDGE - 50;
    words.push({
      text: nameOf(match, side) || nobody,
      x: EDGE + 40,
      top: top + 72,
      size: 46,
      weight: 800,
      colour: INK,
      width: WIDTH - 2 * EDGE - 100 - sets.length * 96,
    });
    for (const [index, set] of sets.entries())
      words.push({
        text: String(set[`team${side}_score`] ?? '–'),
        x: right - (sets.length - 1 - index) * 96,
        align: 'right',
        top: top + 66,
        size: 54,
        weight: 800,
        colour: INK,
      });
    return `<rect x="${EDGE}" y="${top}" width="${WIDTH - 2 * EDGE}" height="210" rx="36" fill="#fff"/>`;
  });
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}">
    <rect width="100%" height="100%" fill="${YELLOW}"/>
    <path d="M0 930H${WIDTH}M${middle} 930V${HEIGHT}M90 930L-40 1200M${WIDTH - 90} 930L${WIDTH + 40} 1200" stroke="#fff" stroke-width="14" fill="none" opacity=".75"/>
    ${boxes.join('')}</svg>`;
  return () => renderWithText(svg, words);
}
