import { CompetitionParticipantStatus as Status } from 'contract';
import type { Competition, CompetitionTeam, CompetitionTeamMember } from '~/stores/competitions';
import { isAssignable, type Person, type PersonFacts, personFacts, type TeamFacts, teamFacts } from './facts';

/**
 * When each role is offered an action. A role that a rule does not name is never offered it, and a viewer with
 * several roles gets what any of them allows. `captain` and `member` refer to the team concerned.
 */
type Rule<Facts> = Partial<
  Record<'anyone' | 'admin' | 'captain' | 'member', true | ((facts: Facts) => boolean)>
>;

const isPlayingInTeam = (f: PersonFacts) => f.isInTeam && !f.isSingles;
const hasPositions = (f: PersonFacts) => isPlayingInTeam(f) && Boolean(f.competition.sport?.positions.length);
// A team always keeps a captain, so its only one has to name another first.
const mayChangeCaptaincy = (f: PersonFacts) => isPlayingInTeam(f) && f.isUser && !f.isOnlyCaptain;
const mayBeApproved = (f: PersonFacts) => f.hasAskedTeam && !f.playsElsewhere;
const hasRequestedToWatch = (f: PersonFacts) =>
  !f.hasMembership && f.isSpectator && f.participant.status === Status.Requested;
// A final result cannot be removed, so a single player who has one can only forfeit. Nor is there a way back into pools
// and brackets that have begun, while a forfeit can be undone.
const mayLeaveDraw = (f: PersonFacts) =>
  !f.hasFinalResult && !(f.isSingles && f.isStarted && (f.isConfirmed || f.isForfeited) && !f.isRoundRobin);
const isMovable = (f: PersonFacts) => f.isUser && !f.isInvited && mayLeaveDraw(f);
const mayBePlaced = (f: PersonFacts) => !f.isSingles && isAssignable(f.participant);
const isSpot = (f: PersonFacts) => !f.isUser;
const isStaffPlayer = (f: PersonFacts) => f.hasMembership && f.isStaff;
const isWatchingAdmin = (f: PersonFacts) =>
  f.isOnSpectatorTab && f.participant.isAdmin && f.isSpectator && f.participant.isApproved;
// Pools and brackets are fixed at the start; only a round robin has room for a latecomer.
const mayEnterDraw = (f: TeamFacts) => f.competition.takesTeams;
const mayChangeStatus = (f: TeamFacts) =>
  (f.isPending && mayEnterDraw(f)) || (f.isConfirmed && f.isBeforeStart);

const PERSON_RULES = {
  profile: { anyone: (f) => f.isUser },
  notes: { anyone: (f) => f.isOwn && f.isFreeAgent },

  admin: { admin: (f) => f.isUser && !f.isLastAdmin },
  referee: { admin: (f) => f.isUser },
  eligible: { admin: (f) => !f.isSpectator },
  // Whoever has paid and plays no more may get the money back.
  paid: { admin: (f) => !f.hasMembership && (f.isFreeAgent || f.participant.isPaid) },
  eligibleTeams: { admin: (f) => f.isFreeAgent && !f.hasMembership && !f.isSingles },
  approveSpectator: { admin: hasRequestedToWatch },
  declineSpectator: { admin: hasRequestedToWatch },
  deleteEntry: {
    admin: (f) =>
      !f.hasMembership &&
      !f.isLastAdmin &&
      !hasRequestedToWatch(f) &&
      (f.isInvited || f.participant.status === Status.Requested),
  },

  // A single player is a team of one. In a team competition these belong to the team's own page.
  teamStatus: { admin: (f) => f.isSingles && mayChangeStatus(f) },
  teamPaid: { admin: (f) => f.isSingles && f.hasMembership },
  reactivate: { admin: (f) => f.isSingles && f.isWithdrawn && mayEnterDraw(f) },
  forfeit: { admin: (f) => f.isSingles && f.isStarted && f.isConfirmed },
  unforfeit: { admin: (f) => f.isSingles && f.isForfeited },

  position: { admin: hasPositions, captain: hasPositions },
  captaincy: { admin: mayChangeCaptaincy, captain: mayChangeCaptaincy },
  approveMember: {
    admin: mayBeApproved,
    captain: (f) => mayBeApproved(f) && f.isOpen && f.teamHasRoom && f.participant.isEligible,
  },
  declineMember: { admin: (f) => f.hasAskedTeam, captain: (f) => f.hasAskedTeam },
  cancelTeamInvitation: { admin: (f) => f.isInvitedByTeam, captain: (f) => f.isInvitedByTeam },

  moveToFreeAgent: {
    admin: (f) => isMovable(f) && !f.isSingles && (f.isPlayer || (f.isSpectator && f.participant.isApproved)),
  },
  moveToSpectator: { admin: (f) => isMovable(f) && !f.isSpectator },
  inviteToTeam: { admin: mayBePlaced },
  assignToTeam: { admin: mayBePlaced },
  removeFromTeam: {
    admin: (f) => isStaffPlayer(f) && !f.isSingles,
    captain: (f) => isPlayingInTeam(f) && f.isUser && !f.isOwn && !f.isAdmin,
  },
  removeFromPlayers: { admin: (f) => isStaffPlayer(f) && f.isSingles && mayLeaveDraw(f) },
  removeFromSpectators: { admin: (f) => !isStaffPlayer(f) && isWatchingAdmin(f) },
  removeFromCompetition: {
    admin: (f) => f.isUser && f.isBeforeStart && !f.isLastAdmin && !isStaffPlayer(f) && !isWatchingAdmin(f),
  },

  editSpot: { admin: isSpot, captain: isSpot },
  swapSpot: { admin: (f) => isSpot(f) && f.mayAddAnyone },
  removeSpot: { admin: (f) => isSpot(f) && mayLeaveDraw(f), captain: isSpot },
} satisfies Record<string, Rule<PersonFacts>>;

const isClosed = (f: TeamFacts) => !f.isOver && (f.isStarted || f.isLocked);
const isEditable = (f: TeamFacts) => (f.isRegistering && !f.isWithdrawn) || (isClosed(f) && f.isConfirmed);
const mayReturn = (f: TeamFacts) => f.isRegistering && f.isWithdrawn;
const mayUnforfeit = (f: TeamFacts) => isClosed(f) && f.isForfeited;

/** The menu of the user's own team, in its order. Only members have it. */
const YOUR_TEAM_RULES = {
  reactivate: { admin: mayReturn, captain: mayReturn },
  edit: { admin: isEditable, captain: isEditable },
  withdraw: { captain: (f) => f.isRegistering && f.isConfirmed },
  forfeit: { captain: (f) => isClosed(f) && f.isConfirmed },
  unforfeit: { admin: mayUnforfeit, captain: mayUnforfeit },
  leave: { member: (f) => f.isRegistering || (isClosed(f) && f.isPending) },
  delete: { captain: (f) => f.isPending },
} satisfies Record<string, Rule<TeamFacts>>;

const mayGiveUp = (f: TeamFacts) => f.isStarted && f.isConfirmed;
const hasGivenUp = (f: TeamFacts) => !f.isOver && f.isForfeited;
const isDeletable = (f: TeamFacts) => f.isPending && f.isBeforeStart && !f.isLocked;
const mayJoin = (f: TeamFacts) => f.isRegistering && !f.hasTeam && !f.isSingles;

/** The menu of a team's page, in its order. */
const TEAM_DETAIL_RULES = {
  join: { admin: mayJoin },
  unforfeit: { admin: hasGivenUp, captain: hasGivenUp },
  // Administrators bring a team back as confirmed, captains as pending.
  reactivate: {
    admin: (f) => f.isWithdrawn && mayEnterDraw(f),
    captain: (f) => f.isWithdrawn && mayEnterDraw(f) && !f.isAdmin,
  },
  forfeit: { admin: mayGiveUp, captain: mayGiveUp },
  delete: { admin: isDeletable, captain: isDeletable },
  edit: { admin: true },
} satisfies Record<string, Rule<TeamFacts>>;

const mayRecruit = (f: TeamFacts) => f.isRegistering && !f.isWithdrawn;

/** The controls on a team outside its menus. */
const TEAM_RULES = {
  picture: { admin: true, captain: true },
  status: { admin: mayChangeStatus },
  // Refunds may come after the end.
  paid: { admin: true },
  pool: { admin: (f) => f.hasPools && f.isBeforeStart && (f.isConfirmed || f.isForfeited) },
  members: { admin: (f) => !f.isOver, captain: (f) => !f.isOver && !f.isLocked && !f.isWithdrawn },
  fill: { admin: (f) => !f.isOver && !f.isWithdrawn, captain: mayRecruit },
} satisfies Record<string, Rule<TeamFacts>>;

/** The ways to fill an open place, in their order. */
const EMPTY_SLOT_RULES = {
  join: { admin: mayJoin },
  assign: { admin: (f) => f.competition.participants.some(isAssignable) },
  invite: { admin: true, captain: mayRecruit },
  reserve: { admin: true, captain: mayRecruit },
  addClubMember: { admin: (f) => f.competition.referenceGroup?.isUserAccessible ?? false },
  addFromCommunity: { admin: (f) => f.mayAddAnyone },
} satisfies Record<string, Rule<TeamFacts>>;

export type PersonAction = keyof typeof PERSON_RULES;
export type YourTeamAction = keyof typeof YOUR_TEAM_RULES;
export type TeamDetailAction = keyof typeof TEAM_DETAIL_RULES;
export type EmptySlotAction = keyof typeof EMPTY_SLOT_RULES;

function allows<Facts extends TeamFacts>(rule: Rule<Facts>, facts: Facts): boolean {
  const conditions = [
    rule.anyone,
    facts.isAdmin && rule.admin,
    facts.isCaptain && rule.captain,
    facts.isMember && rule.member,
  ];
  return conditions.some((condition) => (typeof condition === 'function' ? condition(facts) : condition));
}

const offered = <Action extends string, Facts extends TeamFacts>(
  rules: Record<Action, Rule<Facts>>,
  facts: Facts,
): Action[] => (Object.keys(rules) as Action[]).filter((action) => allows(rules[action], facts));

export const canOnTeam = (
  competition: Competition,
  team: CompetitionTeam | undefined,
  control: keyof typeof TEAM_RULES,
): boolean => allows(TEAM_RULES[control], teamFacts(competition, team));

/** Whether a tap on a member opens their sheet. */
export const canManageMember = (competition: Competition, member: CompetitionTeamMember): boolean =>
  canOnTeam(competition, member.team, 'members');

/** Whether an open place of the team can be pressed. */
export const canFillTeam = (competition: Competition, team: CompetitionTeam): boolean =>
  canOnTeam(competition, team, 'fill');

/** Organizers record these also after the end. */
const PAYMENTS: ReadonlySet<PersonAction> = new Set(['paid', 'teamPaid']);

export function personActions(competition: Competition, person: Person): PersonAction[] {
  const facts = personFacts(competition, person);
  const actions = offered(PERSON_RULES, facts);
  const hasLeft = person.participant.status === Status.Declined;
  if (allows(TEAM_RULES.members, facts) && !hasLeft) return actions;
  const hasPayment = actions.some((action) => PAYMENTS.has(action));
  return hasPayment ? actions.filter((action) => action === 'profile' || PAYMENTS.has(action)) : [];
}

export function yourTeamActions(competition: Competition, team: CompetitionTeam): YourTeamAction[] {
  const facts = teamFacts(competition, team);
  return facts.isMember ? offered(YOUR_TEAM_RULES, facts) : [];
}

export const teamDetailActions = (competition: Competition, team: CompetitionTeam): TeamDetailAction[] =>
  offered(TEAM_DETAIL_RULES, teamFacts(competition, team));

export const emptySlotActions = (competition: Competition, team: CompetitionTeam): EmptySlotAction[] =>
  canFillTeam(competition, team) ? offered(EMPTY_SLOT_RULES, teamFacts(competition, team)) : [];
