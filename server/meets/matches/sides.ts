import { MeetParticipantType } from '../../../contract/index.ts';
import { users } from '../../core/data/users.ts';
import type { Entry } from '../stored.ts';

/** An unnamed guest is shown as "<player> +1". */
function nameOf({ external_reference, reference_id, reference_type }: Entry): string {
  const user = users.get(reference_id ?? 0)?.name;
  if (external_reference?.name) return external_reference.name;
  return reference_type === MeetParticipantType.PlusOne ? `${user ?? ''} +1` : (user ?? '–');
}

export const namesOf = (entries: readonly Entry[]) => entries.map(nameOf).join(', ');
