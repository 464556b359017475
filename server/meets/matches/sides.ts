import { MeetParticipantTeam, MeetParticipantType } from '../../../contract/index.ts';
import { users } from '../../core/data/users.ts';
import type { Entry } from '../stored.ts';

export const SHIRTS: Record<MeetParticipantTeam, string> = {
  [MeetParticipantTeam.WhiteTeam]: '#FFFFFF',
  [MeetParticipantTeam.RedTeam]: '#E5484D',
  [MeetParticipantTeam.BlueTeam]: '#1479D6',
  [MeetParticipantTeam.BlackTeam]: '#1B1B1F',
  [MeetParticipantTeam.YellowTeam]: '#F5C518',
  [MeetParticipantTeam.GreenTeam]: '#2F9E62',
  [MeetParticipantTeam.OrangeTeam]: '#F08C00',
  [MeetParticipantTeam.PurpleTeam]: '#6B4FD0',
  [MeetParticipantTeam.PinkTeam]: '#E64980',
  [MeetParticipantTeam.GrayTeam]: '#8D8A88',
  [MeetParticipantTeam.BrownTeam]: '#7A4A2B',
  [MeetParticipantTeam.TealTeam]: '#138F8A',
};

/** An unnamed guest is shown as "<player> +1". */
function nameOf({ external_reference, reference_id, reference_type }: Entry): string {
  const user = users.get(reference_id ?? 0)?.name;
  if (external_reference?.name) return external_reference.name;
  return reference_type === MeetParticipantType.PlusOne ? `${user ?? ''} +1` : (user ?? '–');
}

export const namesOf = (entries: readonly Entry[]) => entries.map(nameOf).join(', ');
