import {
  CalculatedRankingCriteria,
  Colors,
  communitiesById,
  meetStandings,
  type MeetMatchRecord,
  type MeetParticipantTeam,
  type MeetStanding,
  PlaceColors,
  TEAM_COLORS,
} from '../../../contract/index.ts';
import { languageOf, type User } from '../../core/data/users.ts';
import { renderWithText, type Words } from '../../media/index.ts';
import { dayText } from '../../core/dates.ts';
import { locationRecord } from '../../core/locations.ts';
import { teamMembersOf } from '../people.ts';
import type { Meet } from '../stored.ts';
import { namesOf } from './sides.ts';
import { matchesOf } from './stored.ts';

const [WIDTH, EDGE, HEAD, ROW, FOOT] = [1080, 60, 340, 96, 150];
const MOST_ROWS = 30;
const { YELLOW, BLUE } = Colors;
const [INK, GREY] = ['#16130A', '#5D5947'];
const HEADINGS = { en: ['WINS', 'POINTS +/-'], vi: ['THẮNG', 'ĐIỂM +/-'] } as const;
const standingNames = ({ type, id }: MeetStanding, meet: Meet) =>
  namesOf(
    type === 'team' ? teamMembersOf(meet, String(id)) : meet.participants.filter((entry) => entry.id === id),
  );

const signed = (difference: number) => (difference > 0 ? `+${difference}` : String(difference));
const shirt = (colour: string, x: number, y: number) =>
  `<path transform="translate(${x} ${y}) scale(2)" fill="${colour}" stroke="#0000002e" d="M7 1c0 4 10 4 10 0h5v4c0 3 1 5 2 5v13H0V10c1 0 2-2 2-5V1z"/>`;

/** A shareable image of the meet's final standings. */
export function summaryPicture(meet: Meet, viewer: User): () => Promise<Buffer> {
  const language = languageOf(viewer);
  const ids = meet.participants.map(({ id }) => id);
  const matches = matchesOf(meet.id) as unknown as MeetMatchRecord[];
  const rows = meetStandings(matches, ids, CalculatedRankingCriteria.Wins)
    .filter((row) => row.matches > 0)
    .slice(0, MOST_ROWS);
  const height = HEAD + rows.length * ROW + FOOT;
  const right = WIDTH - EDGE - 30;
  const [wins, difference] = HEADINGS[language];
  const words: Words[] = [
    { text: 'zumaro', x: EDGE, top: 44, size: 52, weight: 800, colour: BLUE },
    {
      text: dayText(meet.start_datetime, communitiesById.get(meet.community_id)!.timezone, language),
      x: WIDTH - EDGE,
      align: 'right',
      top: 56,
      size: 32,
      colour: INK,
    },
    {
      text: meet.name ?? '',
      x: WIDTH / 2,
      align: 'center',
      top: 134,
      size: 52,
      weight: 800,
      colour: INK,
      width: WIDTH - 2 * EDGE,
    },
    {
      text: locationRecord(meet.location_id)?.name ?? '',
      x: WIDTH / 2,
      align: 'center',
      top: 210,
      size: 32,
      colour: INK,
      width: WIDTH - 2 * EDGE,
    },
    { text: wins, x: right - 210, align: 'right', top: HEAD - 52, size: 24, colour: GREY },
    { text: difference, x: right, align: 'right', top: HEAD - 52, size: 24, colour: GREY },
  ];
  const shapes = rows.map((row, index) => {
    const top = HEAD + index * ROW;
    const isTeam = row.type === 'team';
    words.push(
      {
        text: String(row.ranking),
        x: EDGE + 54,
        align: 'center',
        top: top + 19,
        size: 30,
        weight: 800,
        colour: INK,
      },
      {
        text: standingNames(row, meet),
        x: EDGE + (isTeam ? 168 : 104),
        top: top + 17,
        size: 34,
        colour: INK,
        width: isTeam ? 440 : 505,
      },
      {
        text: `${row.wins}/${row.matches}`,
        x: right - 210,
        align: 'right',
        top: top + 19,
        size: 36,
        weight: 800,
        colour: INK,
      },
      { text: signed(row.scoreDiff), x: right, align: 'right', top: top + 17, size: 34, colour: GREY },
    );
    return `<rect x="${EDGE}" y="${top}" width="${WIDTH - 2 * EDGE}" height="${ROW - 12}" rx="24" fill="#fff"/>
      <circle cx="${EDGE + 54}" cy="${top + 42}" r="27" fill="${PlaceColors[row.ranking - 1] ?? '#F4F4F2'}"/>
      ${isTeam ? shirt(TEAM_COLORS[row.id as MeetParticipantTeam], EDGE + 102, top + 19) : ''}`;
  });
  const line = height - FOOT + 26;
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${height}">
    <rect width="100%" height="100%" fill="${YELLOW}"/>
    <path d="M0 ${line}H${WIDTH}M${WIDTH / 2} ${line}V${height}M90 ${line}L-40 ${height + 120}M${WIDTH - 90} ${line}L${WIDTH + 40} ${height + 120}" stroke="#fff" stroke-width="14" fill="none" opacity=".75"/>
    ${shapes.join('')}</svg>`;
  return () => renderWithText(svg, words);
}
