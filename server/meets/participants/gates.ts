import {
  getDUPRRequirementStatus,
  getParticipantLevelRequirementStatus,
  getPlayerRestrictionStatus,
  getSelfRatingValue,
  isLetIn,
  MeetParticipantRequirementStatus,
  sportsById,
  strictest,
  type ExternalReferenceRecord,
} from '../../../contract/index.ts';
import type { User } from '../../core/data/users.ts';
import { areBlocked, wasRemoved } from '../../core/auth/permissions.ts';
import { duprOf } from '../../players/index.ts';
import { wasRemovedFromClub } from '../clubs.ts';
import { hasRole } from '../rules/spots.ts';
import type { Asker } from '../rules/spots.ts';
import { MEET, type Entry, type Meet } from '../stored.ts';

const { Approved, Denied, RequestOnly } = MeetParticipantRequirementStatus;

type Gated = Pick<
  Meet,
  | 'id'
  | 'sport_id'
  | 'sport_level_basis'
  | 'sport_level_gate_type'
  | 'min_sport_level_value'
  | 'max_sport_level_value'
  | 'sport_config'
  | 'auto_approval'
  | 'gender'
  | 'age_group'
  | 'participants'
  | 'groups'
>;

const levelGate = (meet: Gated) => ({
  sportLevelBasis: meet.sport_level_basis,
  sportLevelGateType: meet.sport_level_gate_type,
  autoApproval: meet.auto_approval,
  minSportLevelValue: meet.min_sport_level_value,
  maxSportLevelValue: meet.max_sport_level_value,
});

const ratingGate = (meet: Gated, hasAccount: boolean) => {
  const config = meet.sport_config;
  const rules = config && { duprSubmit: config.dupr_submit, duprAccount: config.dupr_account };
  return getDUPRRequirementStatus(rules, meet.auto_approval, hasAccount);
};

const restriction = (meet: Gated, person: { gender?: User['gender']; ageGroup?: User['age_group'] }) =>
  getPlayerRestrictionStatus({ gender: meet.gender, ageGroup: meet.age_group }, person);

function gateFor(meet: Gated, user: User): MeetParticipantRequirementStatus {
  const rating = duprOf(user.id);
  const level = getParticipantLevelRequirementStatus(levelGate(meet), {
    selfRatingValue: getSelfRatingValue(sportsById.get(meet.sport_id), user.sport_level_ids),
    duprSingles: rating?.singles,
    duprDoubles: rating?.doubles,
  });
  const person = { gender: user.gender, ageGroup: user.age_group };
  return strictest(level, ratingGate(meet, rating?.dupr_id != null), restriction(meet, person));
}

/** Checks a guest by the details entered for them. A guest is denied if a DUPR account is required. */
export function gateForGuest(
  meet: Gated,
  guest: ExternalReferenceRecord | null,
): MeetParticipantRequirementStatus {
  if (ratingGate(meet, false) === Denied) return Denied;
  const levels = guest?.level ? [guest.level] : [];
  const selfRatingValue = getSelfRatingValue(sportsById.get(meet.sport_id), levels);
  const level = getParticipantLevelRequirementStatus(levelGate(meet), {
    selfRatingValue,
    duprSingles: null,
    duprDoubles: null,
  });
  return strictest(level, restriction(meet, { gender: guest?.gender, ageGroup: guest?.age }));
}

const isBlockedByHost = (meet: Gated, userId: number) =>
  meet.participants.some(
    ({ is_host, reference_id }) => is_host && reference_id != null && areBlocked(reference_id, userId),
  );

const passesGates = (own: Entry | null) =>
  own != null && (hasRole(own) || isLetIn(own.status, own.reference_type));

/**
 * What `admit` must know about the user: host, blocked, and whether they meet the requirements. Somebody who was
 * removed from the meet has to ask, and so has somebody removed from its club, unless they have been let in since.
 */
export function askerOf(meet: Gated, user: User, own: Entry | null): Asker {
  const open = meet.auto_approval ? Approved : RequestOnly;
  const isPassed = passesGates(own);
  const gate = isPassed ? open : gateFor(meet, user);
  const mustAsk = wasRemoved(user.id, MEET, meet.id) || (!isPassed && wasRemovedFromClub(user.id, meet));
  return {
    isHost: own?.is_host ?? false,
    isBlocked: isBlockedByHost(meet, user.id),
    gate: mustAsk ? strictest(gate, RequestOnly) : gate,
  };
}
