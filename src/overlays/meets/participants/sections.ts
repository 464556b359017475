import { MeetParticipantStatus } from 'contract';
import type { Meet, MeetParticipant } from '~/stores/meets';

const { Approved, Declined, Hold, Invited, Maybe, Requested, Waitlist } = MeetParticipantStatus;

export interface ParticipantSection {
  key: string;
  title: string;
  participants: readonly MeetParticipant[];
}

/** Those who run the meet, and everybody else by their answer. Who has answered first comes first. */
const ANSWERS: readonly (readonly [MeetParticipantStatus, string])[] = [
  [Approved, 'MeetDetailParticipantsComponent:confirmed'],
  [Requested, 'MeetDetailParticipantsComponent:requested'],
  [Hold, 'MeetDetailParticipantsComponent:hold'],
  [Waitlist, 'MeetDetailParticipantsComponent:waitlisted'],
  [Invited, 'MeetDetailParticipantsComponent:invited'],
  [Maybe, 'MeetDetailParticipantsComponent:maybe'],
  [Declined, 'MeetDetailParticipantsComponent:cant_go'],
];

export function participantSections({ sortedParticipants: all }: Meet): ParticipantSection[] {
  const sections = [
    {
      key: 'organizers',
      title: 'MeetDetailParticipantsComponent:organizers',
      participants: all.filter((entry) => entry.hasRole),
    },
    ...ANSWERS.map(([status, title]) => ({
      key: String(status),
      title,
      participants: all.filter((entry) => entry.status === status),
    })),
  ];
  return sections.filter(({ participants }) => participants.length > 0);
}
