import { EXCLUSIVE_PARTICIPANT_TAGS, MeetParticipantTag } from 'contract';
import { Colors } from '~/common/colors';

const { CheckedIn, Membership, NoShow, Paid, PunchCard, Unpaid } = MeetParticipantTag;

const colors: Partial<Record<MeetParticipantTag, string>> = {
  [CheckedIn]: Colors.GREEN,
  [NoShow]: Colors.RED,
  [Paid]: Colors.GREEN,
  [Membership]: Colors.GREEN,
  [PunchCard]: Colors.GREEN,
  [Unpaid]: Colors.YELLOW,
};

interface TagUI {
  tag: MeetParticipantTag;
  color: string;
  /** A participant has at most one tag per group. A group is identified by its first tag. */
  group?: MeetParticipantTag;
}

export const MEET_PARTICIPANT_TAG_UI = Object.fromEntries(
  Object.values(MeetParticipantTag).map((tag) => {
    const group = EXCLUSIVE_PARTICIPANT_TAGS.find((tags) => tags.includes(tag))?.[0];
    return [tag, { tag, color: colors[tag] ?? Colors.DARKGRAY, group }];
  }),
) as Record<MeetParticipantTag, TagUI>;
