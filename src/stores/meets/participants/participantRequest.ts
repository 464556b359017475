import { listChange, type MeetParticipantRequest } from 'contract';
import type { MeetParticipant } from './MeetParticipant';

const FIELDS = [
  'referenceType',
  'referenceId',
  'status',
  'isHost',
  'isCoach',
  'isReferee',
  'isPaymentCollector',
  'tags',
  'externalReference',
  'teamId',
  'positionId',
  'slot',
  'jersey',
  'sublocation',
] as const;

/** The editable fields of a participant. */
export type ParticipantValues = Partial<Pick<MeetParticipant, (typeof FIELDS)[number]>>;

const isSame = (a: unknown, b: unknown) => a === b || JSON.stringify(a) === JSON.stringify(b);

export function valuesOf(participant: ParticipantValues): ParticipantValues {
  return Object.fromEntries(FIELDS.map((field) => [field, participant[field]]));
}

/** The desired values that differ from the participant's current ones. */
export function newValues(participant: MeetParticipant, wished: ParticipantValues): ParticipantValues {
  const isNew = (field: (typeof FIELDS)[number]) =>
    wished[field] !== undefined && !isSame(wished[field], participant[field]);
  return Object.fromEntries(FIELDS.filter(isNew).map((field) => [field, wished[field]]));
}

/** What to send so that an existing participant gets these values. Marks that others set meanwhile stay. */
export const changeRequest = (
  participant: MeetParticipant,
  values: ParticipantValues,
): MeetParticipantRequest => ({
  ...participantRequest(values),
  tags: values.tags && listChange(participant.tags, values.tags),
});

/** Omitted fields are left unchanged on the server. */
export function participantRequest(values: ParticipantValues): MeetParticipantRequest {
  const { externalReference } = values;
  return {
    ref_type: values.referenceType,
    ref_id: values.referenceId,
    status: values.status,
    is_host: values.isHost,
    is_coach: values.isCoach,
    is_referee: values.isReferee,
    is_payment_collector: values.isPaymentCollector,
    tags: values.tags && [...values.tags],
    external_ref: externalReference && JSON.stringify(externalReference),
    team_id: values.teamId,
    position_id: values.positionId,
    slot: values.slot,
    jersey: values.jersey,
    sublocation: values.sublocation,
  };
}
