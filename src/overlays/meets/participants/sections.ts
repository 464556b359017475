import { MeetParticipantStatus, MeetStatus, PLAYERS_PER_TEE_TIME } from 'contract';
import { chunk } from '~/common/utilities';
import { isRoleHolder } from '~/components/participants';
import type { Meet, MeetParticipant } from '~/stores/meets';
import { type Block, NO_GROUP, participantsBySortType } from './blocks';
import { COLUMNS, countEmptyCells, sortConfirmed } from './confirmedList';
import { SORT_TYPE, type SortType } from './displayTypes';

const { Declined, Hold, Invited, Maybe, Requested, Waitlist } = MeetParticipantStatus;

const LABELS = {
  organizers: 'MeetDetailParticipantsComponent:organizers',
  confirmed: 'MeetDetailParticipantsComponent:confirmed',
  waitlisted: 'MeetDetailParticipantsComponent:waitlisted',
  requested: 'MeetDetailParticipantsComponent:requested',
  hold: 'MeetDetailParticipantsComponent:hold',
  maybe: 'common:maybe',
  invited: 'common:invited',
  cantGo: 'common:cantGo',
};
export type SectionKey = keyof typeof LABELS;

export const FOLDING: readonly SectionKey[] = ['maybe', 'invited', 'cantGo'];

/** Null is an open place. */
export type Cell = MeetParticipant | null;

/** One item of the virtualised list. Keys go by position, so that a change remounts no row. */
export type Row = { key: string } & (
  | { kind: 'options' }
  | { kind: 'cards'; cells: Cell[] }
  | { kind: 'line'; participant: MeetParticipant; order?: number }
  | { kind: 'block'; block: Block }
  | { kind: 'more'; moreSlots: number }
);

export interface ParticipantsSection {
  key: SectionKey;
  label: string;
  count: number;
  data: Row[];
}

export const isPastCancelled = (meet: Meet): boolean => meet.isPast || meet.status === MeetStatus.Cancelled;

const cardRows = (prefix: string, entries: readonly Cell[], empty = 0): Row[] =>
  chunk([...entries, ...Array<Cell>(empty).fill(null)], COLUMNS).map((cells, row) => ({
    key: `${prefix}/${row}`,
    kind: 'cards',
    cells,
  }));

const moreRows = (moreSlots: number): Row[] =>
  moreSlots > 0 ? [{ key: 'more', kind: 'more', moreSlots }] : [];

function blockRows(block: Block, sort: SortType, open: number, isOpen: boolean): Row[] {
  const { id, participants } = block;
  const isRest = id === NO_GROUP;
  const isTeeTime = sort === SORT_TYPE.TeeTime;
  // Open places belong to the tee times in golf, and otherwise to the last block.
  const places = Math.max(
    0,
    isTeeTime ? (isRest || !isOpen ? 0 : PLAYERS_PER_TEE_TIME - participants.length) : isRest ? open : 0,
  );
  if (!participants.length && !places) return [];
  const empty = countEmptyCells(places, participants.length, true);
  return [
    { key: id, kind: 'block', block },
    ...cardRows(id, participants, empty),
    ...moreRows(places - empty),
  ];
}

function confirmedRows(meet: Meet, sort: SortType): Row[] {
  const confirmed = sortConfirmed(meet, sort);
  const isOpen = !isPastCancelled(meet);
  const open = isOpen ? meet.numPlayers - confirmed.length : 0;
  const blocks = participantsBySortType(meet, confirmed, sort);
  if (blocks) return blocks.flatMap((block) => blockRows(block, sort, open, isOpen));
  const empty = countEmptyCells(open, confirmed.length, false);
  return [...cardRows('all', confirmed, empty), ...moreRows(open - empty)];
}

/** The sections that the signed-in user sees, each ordered by RSVP time. */
export function participantSections(
  meet: Meet,
  sort: SortType,
  unfolded: readonly SectionKey[],
): ParticipantsSection[] {
  const { sortedParticipants: all, userParticipant: own } = meet;
  const withStatus = (status: MeetParticipantStatus) => all.filter((entry) => entry.status === status);

  function section(key: SectionKey, entries: MeetParticipant[], isOneColumn = false): ParticipantsSection[] {
    if (!entries.length) return [];
    const shown = FOLDING.includes(key) && !unfolded.includes(key) ? [] : entries;
    const line = (participant: MeetParticipant, index: number): Row => ({
      key: String(participant.id),
      kind: 'line',
      participant,
      order: key === 'waitlisted' ? index + 1 : undefined,
    });
    const data = isOneColumn ? shown.map(line) : cardRows(key, shown);
    return [{ key, label: LABELS[key], count: entries.length, data }];
  }

  const organizers = all.filter(isRoleHolder).toSorted((a, b) => Number(b.isHost) - Number(a.isHost));
  return [
    ...section('organizers', organizers),
    {
      key: 'confirmed',
      label: LABELS.confirmed,
      count: meet.approvedParticipants.length,
      data: [{ key: 'options', kind: 'options' }, ...confirmedRows(meet, sort)],
    },
    ...section('waitlisted', withStatus(Waitlist), true),
    ...section('requested', withStatus(Requested), Boolean(own?.isHost) && !isPastCancelled(meet)),
    ...section('hold', withStatus(Hold), meet.isGolfTeeTime),
    ...section('maybe', withStatus(Maybe)),
    ...section('invited', own?.isHost || own?.isCoach ? withStatus(Invited) : []),
    ...section('cantGo', own?.isHost ? withStatus(Declined) : []),
  ];
}
