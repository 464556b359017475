/*
 * Builds a plain-text summary of a meet: a header with its name, start and place, then a body that
 * depends on the kind of meet. Tee time meets list the confirmed players under each tee time,
 * standard meets list entries by role and status, and other meets get the header alone. Both
 * bodies pass their entries through joinParticipantsStr, which numbers them and takes each name
 * from nameOf. Each body starts with a newline because the header doesn't end in one.
 */
import { MeetParticipantStatus, SportFormatMeetType } from 'contract';
import i18n from '~/common/i18n';
import { formatDateFromUnix } from '~/common/time';
import { guestLabel, isDroppin, isGuest, isLinked, ownName } from '~/components/participants';
import type { Meet, MeetParticipant } from '~/stores/meets';

const RULE = '-'.repeat(12);

/**
 * Headings are translation keys, looked up when the text is built. The array order is the printed
 * order, and each test runs on its own, so an entry that passes two of them is listed under both
 * headings.
 */
const GROUPS: readonly (readonly [heading: string, has: (entry: MeetParticipant) => boolean])[] = [
  ['MeetDetailOverlay:hosts', (entry) => entry.isHost],
  ['common:coaches', (entry) => entry.isCoach],
  ['common:referee', (entry) => entry.isReferee],
  ['MeetDetailOverlay:participants', (entry) => entry.isConfirm],
  ['MeetDetailOverlay:waitlisted', (entry) => entry.isWaitlist],
  ['meets:hold', (entry) => entry.isHold],
  ['MeetDetailOverlay:requested', (entry) => entry.status === MeetParticipantStatus.Requested],
];

function nameOf(meet: Meet, entry: MeetParticipant): string {
  const name = ownName(entry);
  // A guest without a name gives " (label)", and trimStart removes the space left at the front.
  if (isGuest(entry)) return `${name} (${guestLabel(entry)})`.trimStart();
  if (isLinked(entry)) return name || i18n.s('common:unknown');
  return (
    name || i18n.s(`MeetDetailParticipantsComponent:${isDroppin(meet, entry) ? 'droppin' : 'reserved_copy'}`)
  );
}

function joinParticipantsStr(meet: Meet, entries: readonly MeetParticipant[]): string {
  // The jersey value doubles as the caddie's on tee time meets, with "?" when it is empty.
  const caddie = ({ jersey }: MeetParticipant) =>
    meet.isGolfTeeTime ? i18n.s('MeetDetailParticipantsComponent:list_caddy', { caddy: jersey || '?' }) : '';
  // Numbering starts at 1 in every call, so each group counts its own people. Every line ends in a
  // newline, and no entries give an empty string, which byTeeTime relies on for its fallback text.
  return entries.map((entry, index) => `${index + 1}. ${nameOf(meet, entry)}${caddie(entry)}\n`).join('');
}

function byStatus(meet: Meet): string {
  const groups = GROUPS.map(([heading, has]) => {
    const entries = meet.sortedParticipants.filter(has);
    return entries.length
      ? `\n${i18n.s(heading)} (${entries.length}) \n ${joinParticipantsStr(meet, entries)}`
      : '';
  });
  return `\n${groups.join('')}`;
}

/** Players whose tee time no longer exists are listed with those who have none. */
function byTeeTime(meet: Meet): string {
  const confirmed = meet.sortedParticipants.filter(({ isConfirm }) => isConfirm);
  // A slot that the meet no longer has becomes null here, so the player lands in the last group
  // instead of vanishing from the text.
  const slotOf = ({ slot }: MeetParticipant) => meet.slots.find((each) => each === slot) ?? null;
  // The extra null adds the group without a tee time, printed last even when nobody is in it.
  const groups = [...meet.slots, null].map((slot) => {
    // Slots are formatted in UTC, so the device's own time zone has no effect on the printed time.
    const label =
      slot === null
        ? i18n.s('MeetDetailParticipantsTeamsComponent:no_tee_time')
        : i18n.s('MeetDetailParticipantsComponent:list_tee_time', {
            time: formatDateFromUnix(slot, 'UTC', i18n.s('datetime:time_format')),
          });
    const names = joinParticipantsStr(
      meet,
      confirmed.filter((entry) => slotOf(entry) === slot),
    );
    return `\n${RULE}\n${label}\n${RULE}\n${names || i18n.s('MeetDetailParticipantsComponent:none')}`;
  });
  return groups.join('');
}

/** The meet and its people as plain text, to paste into a chat or a note. */
export function participantListText(meet: Meet): string {
  const start = meet.startDateTimeLocalMoment.format(i18n.s('MeetDetailOverlay:meet_start_date_time_format'));
  // Dropping empty parts first keeps a meet without a location from leaving a blank line.
  const header = [meet.name, start, meet.location?.name].filter(Boolean).join('\n');
  if (meet.isGolfTeeTime) return header + byTeeTime(meet);
  return meet.sportFormat?.meet_type === SportFormatMeetType.StandardMeet ? header + byStatus(meet) : header;
}
