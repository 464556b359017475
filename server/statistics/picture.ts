/*
 * Draws the leaders of a meet or competition as an image, one row per stat. The summary is
 * filtered and cut to a fixed number of rows, which sets the height of the canvas. Shapes go into
 * an SVG string and text into a separate list of positioned words, and both are handed to the
 * renderer together. The layout is worked out at once, while the rendering waits until the
 * returned function is called.
 */
import {
  Colors,
  communitiesById,
  sportsById,
  SportStatType,
  SportStatUnit,
  type Id,
  type StatsSummaryRecord,
  type Uuid,
} from '../../contract/index.ts';
import { statName } from '../core/catalogue.ts';
import { competitionParticipants, nameOfPlayer } from '../competitions/index.ts';
import { languageOf, users, type User } from '../core/data/users.ts';
import { renderWithText, type Words } from '../media/index.ts';
import { dayText } from '../core/dates.ts';
import { meets } from '../meets/index.ts';

/**
 * Fits both a meet and a competition. The type of a participant's id, not of this one, decides
 * which of the two is searched for a name.
 */
interface About {
  id: Id | Uuid;
  name: string | null;
  start_datetime: number;
  community_id: Id;
  sport_id: Id;
}

const [WIDTH, EDGE, HEAD, ROW, FOOT] = [1080, 60, 250, 96, 60];
const { YELLOW, BLUE } = Colors;
const [INK, GREY] = ['#16130A', '#5D5947'];
const BEST = 12;

/**
 * Competition participants have string ids and meet entries numeric ones. A dash stands in when no
 * name is found, so a row keeps its place.
 */
function nameIn({ id }: About, participant: Id | Uuid): string {
  if (typeof participant === 'string') {
    const player = competitionParticipants.get(participant);
    return (player && nameOfPlayer(player)) ?? '–';
  }
  const entry = meets.get(id as Id)?.participants.find((each) => each.id === participant);
  return entry?.external_reference?.name ?? users.get(entry?.reference_id ?? 0)?.name ?? '–';
}

/** A shareable image of the leaders in each stat. Who makes the most errors is nobody's business. */
export function statsPicture(
  summary: readonly StatsSummaryRecord[],
  about: About,
  viewer: User,
): () => Promise<Buffer> {
  // The community and the sport must be known. The assertions would let an unknown one fail here,
  // before anything is drawn.
  const { timezone } = communitiesById.get(about.community_id)!;
  const language = languageOf(viewer);
  const day = dayText(about.start_datetime, timezone, language);
  const sport = sportsById.get(about.sport_id)!;
  const statOf = ({ sport_stat_id }: StatsSummaryRecord) =>
    sport.stats.find(({ id }) => id === sport_stat_id)!;
  // Negative stats are dropped before the cut, so they don't use up any of the 12 rows.
  const rows = summary.filter((row) => statOf(row).type !== SportStatType.Negative).slice(0, BEST);
  // Three rows give 250 + 3 * 96 + 60 = 598.
  const height = HEAD + rows.length * ROW + FOOT;
  const words: Words[] = [
    { text: 'zumaro', x: EDGE, top: 44, size: 52, weight: 800, colour: BLUE },
    { text: day, x: WIDTH - EDGE, align: 'right', top: 56, size: 32, colour: INK },
    {
      text: about.name ?? '',
      x: WIDTH / 2,
      align: 'center',
      top: 142,
      size: 52,
      weight: 800,
      colour: INK,
      width: WIDTH - 2 * EDGE,
    },
  ];
  // Besides returning the row's background, the callback adds its three texts to `words`. Both use
  // the same `top`, which keeps them aligned.
  const shapes = rows.map((row, index) => {
    const top = HEAD + index * ROW;
    // Takes the first participant as the leader, so the summary must come sorted with the best in
    // front and without empty rows.
    const [stat, [best]] = [statOf(row), row.participants];
    // Percentages are stored as fractions: 0.456 is shown as 46%.
    const value = stat.unit === SportStatUnit.Pct ? `${Math.round(best!.value * 100)}%` : String(best!.value);
    words.push(
      {
        text: statName(sport, stat, language),
        x: EDGE + 36,
        top: top + 20,
        size: 30,
        colour: GREY,
        width: 330,
      },
      {
        text: nameIn(about, best!.reference_id),
        x: EDGE + 390,
        top: top + 18,
        size: 34,
        colour: INK,
        width: 400,
      },
      {
        text: value,
        x: WIDTH - EDGE - 36,
        align: 'right',
        top: top + 16,
        size: 38,
        weight: 800,
        colour: INK,
      },
    );
    return `<rect x="${EDGE}" y="${top}" width="${WIDTH - 2 * EDGE}" height="${ROW - 12}" rx="24" fill="#fff"/>`;
  });
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${height}">
    <rect width="100%" height="100%" fill="${YELLOW}"/>${shapes.join('')}</svg>`;
  return () => renderWithText(svg, words);
}
