import {
  areTeamsBlind,
  communitiesById,
  MeetPrivacy,
  MOST_NAMED_PLAYERS,
  sportsById,
  TEAM_COLORS,
  type Id,
  type Language,
} from '../../../contract/index.ts';
import { courtText } from '../../core/catalogue.ts';
import { hook } from '../../core/events.ts';
import { clock } from '../../core/clock.ts';
import { escaped } from '../../core/html.ts';
import { shortText } from '../../core/http/input.ts';
import { page } from '../../core/http/reply.ts';
import { provesToken } from '../../core/auth/permissions.ts';
import type { Routes } from '../../core/http/routes.ts';
import { siteFrame } from '../../core/siteFrame.ts';
import { timeText } from '../../core/dates.ts';
import { locationRecord } from '../../core/locations.ts';
import { teamMembersOf } from '../people.ts';
import type { Meet } from '../stored.ts';
import { namesOf } from './sides.ts';
import { matchesOf, type Match } from './stored.ts';
import { meetByCode } from '../access.ts';

interface SheetSide {
  name: string;
  /** The team's colour. */
  colour: string | null;
  /** One per set. */
  scores: (number | null)[];
}

/** The content of the printable score sheets. */
interface ScoreSheets {
  title: string;
  /** The time and location. */
  facts: string[];
  /** Without sets, a match has one score. */
  sport_id: Id;
  matches: {
    /** Such as the round, the time and the court. */
    heading: (string | null)[];
    /** The names of the sets, if they have any. */
    sets?: (string | null)[];
    sides: [SheetSide, SheetSide];
  }[];
}

/** Competitions use the same page, identified by id instead of code. */
export const competitionSheets = hook<
  [id: string, token: string | null, language: Language],
  ScoreSheets | null
>(() => null);

const USUAL_SETS = 3;
/** Room for twenty usual names. */
const LONGEST_SIDE = 400;
const WORDS = {
  en: { round: 'Round', none: 'There are no matches yet.', gone: 'This page is gone.' },
  vi: { round: 'Lượt', none: 'Chưa có trận nào.', gone: 'Trang này không còn nữa.' },
};
const STYLE = `
  .sheets { display: grid; gap: 16px; grid-template-columns: repeat(auto-fill, minmax(min(300px, 100%), 1fr)) }
  .sheet { border: 1px solid #8b97a3; border-radius: 8px; break-inside: avoid; padding: 8px 12px }
  .sheet table { border-collapse: collapse; width: 100% } .sheet td { height: 44px; padding: 0 8px 0 0 }
  .sheet th { font-size: 11px; font-weight: 400; overflow-wrap: anywhere }
  .sheet td + td { border: 1px solid #8b97a3; padding: 0; text-align: center; width: 48px }
  .sheet i { border: 7px solid; border-radius: 50%; display: inline-block; margin-right: 8px; outline: 1px solid #8b97a3 }
  @media print { header { display: none } body { font-size: 13px; max-width: none; padding: 0 } }`;

function drawn({ title, facts, sport_id, matches }: ScoreSheets, language: Language): string {
  const usualSets = sportsById.get(sport_id)?.sets_term === 'SCORE' ? 1 : USUAL_SETS;
  const row = ({ name, colour, scores }: SheetSide) => {
    const boxes = Array.from({ length: Math.max(usualSets, scores.length) }, (_, set) => scores[set] ?? '');
    const shirt = colour ? `<i style="border-color: ${colour}"></i>` : '';
    return `<tr><td>${shirt}${escaped(name)}</td>${boxes.map((score) => `<td>${score}</td>`).join('')}</tr>`;
  };
  const names = (sets: readonly (string | null)[]) =>
    `<tr><th></th>${sets.map((name) => `<th>${escaped(name ?? '')}</th>`).join('')}</tr>`;
  const sheets = matches.map(({ heading, sets, sides }) => {
    const title = escaped(heading.filter(Boolean).join(' · '));
    const rows = (sets?.some(Boolean) ? names(sets) : '') + sides.map(row).join('');
    return `<section class="sheet"><b>${title}</b><table>${rows}</table></section>`;
  });
  const content = `<style>${STYLE}</style><p>${facts.map(escaped).join('<br>')}</p>`;
  const list = sheets.length
    ? `<div class="sheets">${sheets.join('')}</div>`
    : `<p>${WORDS[language].none}</p>`;
  return siteFrame(language, title, content + list);
}

function sideOf(match: Match, meet: Meet, isOpen: boolean, side: 1 | 2): SheetSide {
  const { context_id, members } = match[`team_${side}`];
  const picked = new Set(members.map((member) => member.meet_participant_id));
  const areNamed =
    isOpen && (!context_id || !areTeamsBlind(meet.start_datetime, meet.blind_teams, clock.now()));
  const players = context_id
    ? teamMembersOf(meet, context_id)
    : meet.participants.filter(({ id }) => picked.has(id));
  return {
    name: areNamed ? (shortText(namesOf(players.slice(0, MOST_NAMED_PLAYERS)), LONGEST_SIDE) ?? '') : '',
    colour: context_id && TEAM_COLORS[context_id],
    scores: isOpen ? match.scores.map((set) => set[`team${side}_score`]) : [],
  };
}

function meetSheets(meet: Meet, token: string | null, language: Language): ScoreSheets {
  const { timezone } = communitiesById.get(meet.community_id)!;
  const sport = sportsById.get(meet.sport_id)!;
  const isOpen = meet.privacy === MeetPrivacy.Public || provesToken(token, meet);
  const place = isOpen ? locationRecord(meet.location_id)?.name : null;
  const facts = [timeText(meet.start_datetime, timezone, language), place];
  return {
    title: meet.name ?? '',
    sport_id: meet.sport_id,
    facts: facts.filter((fact) => fact != null),
    matches: matchesOf(meet.id).map((match) => ({
      heading: [
        match.round && `${WORDS[language].round} ${match.round}`,
        match.sublocation_idx == null ? null : courtText(sport, match.sublocation_idx, language),
      ].map((part) => part || null),
      sides: [sideOf(match, meet, isOpen, 1), sideOf(match, meet, isOpen, 2)],
    })),
  };
}

export function sheetRoutes(on: Routes): void {
  // Opened in a browser without a session, so the meet's code is enough. A private meet also needs the access
  // token; without it the sheets are blank, to be filled in by hand.
  on.open.get('/export/score-sheets', ({ input, request }) => {
    const language = request.headers['accept-language']?.startsWith('vi') ? 'vi' : 'en';
    const meet = meetByCode(input.text('m') ?? '');
    const token = input.text('at');
    const sheets = meet
      ? meetSheets(meet, token, language)
      : competitionSheets(input.text('c') ?? '', token, language);
    if (!sheets) return page(siteFrame(language, 'Zumaro', `<p>${WORDS[language].gone}</p>`), 404);
    return page(drawn(sheets, language));
  });
}
