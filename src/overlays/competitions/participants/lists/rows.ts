import {
  CompetitionParticipantRole as Role,
  CompetitionParticipantStatus as Status,
  CompetitionTeamStatus,
} from 'contract';
import i18n from '~/common/i18n';
import { chunk } from '~/common/utilities';
import type {
  Competition,
  CompetitionParticipant,
  CompetitionTeam,
  CompetitionTeamMember,
} from '~/stores/competitions';
import { CARDS_PER_ROW } from '../cards/CardGrid';
import { rosterOf } from '../teamRoster';
import {
  formerPayers,
  invitedPlayers,
  isManaging,
  participantsWith,
  showsPools,
  teamsInDraw,
  teamsWith,
} from '../people';
import { counted, type TabKey, type TeamTabKey } from '../tabs';

export type ListKey = Exclude<TabKey, 'teams'> | TeamTabKey;

/** One place in a grid of four. */
export type Cell =
  | { type: 'staff' | 'spectator' | 'invited'; participant: CompetitionParticipant }
  | {
      type: 'member' | 'withdrawn';
      participant: CompetitionParticipant;
      member: CompetitionTeamMember;
      hasDivider?: boolean;
    }
  | { type: 'openSlot'; team: CompetitionTeam; isOptional: boolean; hasDivider: boolean }
  | { type: 'invite' };

/** Grids are cut into rows too, so that one virtualised list renders everything. */
export type Row = { key: string } & (
  | { type: 'title'; text: string }
  | { type: 'staffTitle'; text: string; hasMenu: boolean }
  | { type: 'poolTitle'; group: string; count: number }
  | { type: 'cards'; cells: Cell[] }
  | { type: 'entry'; team: CompetitionTeam; isFirst: boolean; isLast: boolean }
  | { type: 'freeAgent'; participant: CompetitionParticipant }
  | { type: 'invitation' | 'request'; member: CompetitionTeamMember; team: CompetitionTeam }
);

const grid = (key: string, cells: readonly Cell[]): Row[] =>
  chunk(cells, CARDS_PER_ROW).map((row, index) => ({ key: `${key}-${index}`, type: 'cards', cells: row }));

/** Nothing at all without rows. */
const section = (textKey: string, rows: Row[]): Row[] =>
  rows.length ? [{ key: textKey, type: 'title', text: i18n.s(textKey) }, ...rows] : [];

const personCells = (type: 'staff' | 'spectator' | 'invited', people: readonly CompetitionParticipant[]) =>
  people.map((participant): Cell => ({ type, participant }));

/** A membership can outlive its participant until the next load. */
const memberCells = (type: 'member' | 'withdrawn', members: readonly CompetitionTeamMember[]) =>
  members.flatMap((member) => (member.participant ? { type, member, participant: member.participant } : []));

const entries = (teams: readonly CompetitionTeam[]): Row[] =>
  teams.map((team, index) => ({
    key: team.id,
    type: 'entry',
    team,
    isFirst: index === 0,
    isLast: index === teams.length - 1,
  }));

function staff({ admins, participants }: Competition): Row[] {
  const referees = participants.filter(({ isReferee }) => isReferee);
  const titled = (key: string, people: readonly CompetitionParticipant[], hasMenu: boolean): Row[] => [
    { key, type: 'staffTitle', text: counted(key, people.length), hasMenu },
    ...grid(key, personCells('staff', people)),
  ];
  return [
    ...titled('groups:admin', admins, true),
    ...(referees.length ? titled('CompetitionDetailParticipantsComponent:ref', referees, false) : []),
  ];
}

function confirmed(competition: Competition): Row[] {
  const teams = teamsInDraw(competition);
  if (!showsPools(competition)) return entries(teams);
  // Teams without a pool sort first, and get no title.
  const groups = [...new Set(teams.map(({ group }) => group ?? ''))].sort();
  return groups.flatMap((group): Row[] => {
    const rows = entries(teams.filter((team) => (team.group ?? '') === group));
    return group ? [{ key: `pool-${group}`, type: 'poolTitle', group, count: rows.length }, ...rows] : rows;
  });
}

function pending(competition: Competition): Row[] {
  const teams = teamsWith(competition, CompetitionTeamStatus.Pending);
  return entries(
    competition.isSinglePlayer ? teams.filter(({ id }) => competition.getSinglePlayer(id)) : teams,
  );
}

function withdrawn(competition: Competition): Row[] {
  const teams = teamsWith(competition, CompetitionTeamStatus.Withdrawn);
  const payers = personCells('spectator', formerPayers(competition));
  if (!competition.isSinglePlayer) return [...entries(teams), ...grid('payers', payers)];
  const members = teams.flatMap(({ id }) => competition.getTeamMembers(id)[0] ?? []);
  return grid('withdrawn', [...memberCells('withdrawn', members), ...payers]);
}

function freeAgents({ participants }: Competition): Row[] {
  const cards = (isEligible: boolean) =>
    participants
      .filter((entry) => entry.role === Role.FreeAgent && entry.isEligible === isEligible)
      .map((participant): Row => ({ key: participant.id, type: 'freeAgent', participant }));
  return [...cards(true), ...section('common:ineligible', cards(false))];
}

function spectators(competition: Competition): Row[] {
  const titled = (textKey: string, status: Status) =>
    section(
      textKey,
      grid(textKey, personCells('spectator', participantsWith(competition, Role.Spectator, status))),
    );
  return [
    ...(competition.isUserAdmin ? titled('meets:requested', Status.Requested) : []),
    ...titled('common:approved', Status.Approved),
  ];
}

function invited(competition: Competition): Row[] {
  const cells = personCells('invited', invitedPlayers(competition));
  return grid('invited', cells.length && isManaging(competition) ? [...cells, { type: 'invite' }] : cells);
}

function ownTeam(competition: Competition, team: CompetitionTeam): Row[] {
  const { participantMinSize: min, participantMaxSize: max } = competition;
  const members = memberCells('member', rosterOf(competition, team));
  const slots = Array.from({ length: Math.max(max, members.length) }, (_, index): Cell => {
    const hasDivider = index + 1 === min && min !== max;
    const member = members[index];
    return member
      ? { ...member, hasDivider }
      : { type: 'openSlot', team, isOptional: index >= min, hasDivider };
  });
  const titled = (textKey: string, cells: readonly Cell[]) => section(textKey, grid(textKey, cells));
  const waiting = (wanted: Status) =>
    memberCells(
      'member',
      competition.getTeamMembers(team.id).filter(({ status }) => status === wanted),
    );
  return [
    ...titled('meets:requested', waiting(Status.Requested)),
    ...titled('UpsertCompetitionTeamOverlay:team_members', slots),
    ...titled('meets:invited', waiting(Status.Invited)),
  ];
}

/** The teams that invited the user, and those that the user asked to join. */
function offers({ teams, userTeamMembers }: Competition): Row[] {
  const cards = (type: 'invitation' | 'request', status: Status) =>
    teams.flatMap((team): Row[] => {
      const member = userTeamMembers.find((own) => own.teamId === team.id && own.status === status);
      return member ? [{ key: team.id, type, member, team }] : [];
    });
  return [
    ...section('meets:invited', cards('invitation', Status.Invited)),
    ...section('meets:requested', cards('request', Status.Requested)),
  ];
}

export const LISTS: Record<ListKey, (competition: Competition) => Row[]> = {
  staff,
  confirmed,
  pending,
  withdrawn,
  free_agent: freeAgents,
  spectator: spectators,
  invited,
  your_team: (competition) =>
    competition.userTeam ? ownTeam(competition, competition.userTeam) : offers(competition),
};
