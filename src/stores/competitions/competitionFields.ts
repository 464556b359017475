/*
 * Describes the data of a competition as one table that links each property to its name in the
 * server's records and to the kind of value it holds. Plain values, nested models and lists of
 * models are declared with the field helpers of the base module, and values kept on the client are
 * marked with local. The models are passed as functions, so their classes are looked up when a
 * function is called and not while the modules are still loading. The enum values,
 * competitionMedia and statLine are read at once and must be ready when this module runs.
 */
import {
  CompetitionDrawFormatType,
  CompetitionFeeType,
  type CompetitionFormat,
  CompetitionParticipantType,
  CompetitionPointCalculationType,
  CompetitionPrivacy,
  type CompetitionSettings,
  CompetitionStatus,
  CompetitionTiebreaker,
  type MeetAgeGroup,
  type MeetGender,
} from 'contract';
import {
  type Field,
  type FieldsOf,
  flag,
  local,
  many,
  nullable,
  number,
  one,
  oneOf,
  plain,
  text,
} from '../base';
import { Award } from '../awards/Award';
import type { Kudo } from '../kudos/Kudo';
import { Location } from '../meets/Location';
import { statLine } from '../meets/statLine';
import { CompetitionReference } from './CompetitionReference';
import { CompetitionTheme } from './CompetitionTheme';
import { CompetitionMatch } from './matches/CompetitionMatch';
import { competitionMedia } from './media/CompetitionMedia';
import { CompetitionParticipant } from './participants/CompetitionParticipant';
import { CompetitionResult, CompetitionStatusHistory } from './results';
import { CompetitionTeam } from './teams/CompetitionTeam';
import { CompetitionTeamMember } from './teams/CompetitionTeamMember';

/**
 * Changes the type alone; at run time the same field object comes back. With the readonly array
 * type, the compiler rejects a push or a sort on lists such as teams or matches, so they are
 * changed by assigning a new array. Name is passed through to keep the literal key in the type.
 */
const list = <Item, Name extends string>(field: Field<Item[], Name>) => field as Field<readonly Item[], Name>;
/**
 * Shared by the four tiebreaker fields, which differ just in their key. The cast widens the type
 * from the single literal 'h2h_wins' to the whole CompetitionTiebreaker, so that the other
 * tiebreakers can be assigned too. As Name is inferred from the argument,
 * tiebreaker('tiebreaker_1') keeps that exact key in its type and not just string.
 */
const tiebreaker = <Name extends string>(name: Name) =>
  nullable(oneOf(name, 'h2h_wins' as CompetitionTiebreaker));

/**
 * The key in the records is the string and is not derived from the property: communityId is stored
 * under 'community_id', but locationId under 'locationId'. competitionRequest.ts spells out many
 * of these keys again, so a renamed one has to be changed there too. satisfies checks the table
 * against the settings and format of the contract, yet keeps the precise type of each field.
 * statLine is spread into a new object, so its own onReply applies here without changing the
 * shared definition.
 */
export const competitionFields = {
  /** Empty until it has been saved. */
  id: text('id'),
  communityId: number('community_id'),
  sportId: number('sport_id'),
  name: text('name'),
  status: oneOf('status', CompetitionStatus.Draft as CompetitionStatus),
  startDateTime: number('start_datetime'),
  endDateTime: number('end_datetime'),
  duration: number('duration'),
  registrationStart: number('registration_start'),
  registrationEarlyBirdDeadline: nullable(number('registration_early_bird_deadline')),
  registrationDeadline: number('registration_deadline'),
  ageGroup: nullable(oneOf('age_group', 'A' as MeetAgeGroup)),
  gender: nullable(oneOf('gender', 'C' as MeetGender)),
  participantType: oneOf('participant_type', CompetitionParticipantType.Team as CompetitionParticipantType),
  /** The maximum number of teams, or of players in a singles competition. */
  participantMaxCount: number('participant_max_count'),
  participantMinSize: number('participant_min_size'),
  participantMaxSize: number('participant_max_size'),
  /** Levels of the sport. */
  participantMinLevel: nullable(number('participant_min_level')),
  participantMaxLevel: nullable(number('participant_max_level')),
  feeType: nullable(oneOf('fee_type', CompetitionFeeType.Free as CompetitionFeeType)),
  feeAmount: nullable(number('fee_amount')),
  feeEarlyBirdAmount: nullable(number('fee_early_bird_amount')),
  feeFreeAgentAmount: nullable(number('fee_free_agent_amount')),
  feeFreeAgentEarlyBirdAmount: nullable(number('fee_free_agent_early_bird_amount')),
  feeCurrency: nullable(text('fee_currency')),
  privacy: oneOf('privacy', CompetitionPrivacy.Public as CompetitionPrivacy),
  notes: nullable(text('notes')),
  lockRegistration: flag('lock_registration'),
  /** Grants access to a private competition through its link. */
  accessToken: text('access_token'),
  numGroups: number('num_groups'),
  drawFormat: nullable(oneOf('draw_format', 1 as CompetitionDrawFormatType)),
  /** How many teams of each pool advance to the playoffs. */
  numContinue: number('num_continue'),
  forfeitWinScore: number('forfeit_win_score'),
  thirdPlaceMatch: flag('third_place_match'),
  consolationBracket: flag('consolation_bracket'),
  pointCalculationType: oneOf(
    'point_calculation_type',
    CompetitionPointCalculationType.WinLoss as CompetitionPointCalculationType,
  ),
  standardWinPoint: number('standard_win_point'),
  standardLossPoint: number('standard_loss_point'),
  tiebreakerWinPoint: number('tiebreaker_win_point'),
  tiebreakerLossPoint: number('tiebreaker_loss_point'),
  drawPoint: number('draw_point'),
  rules: nullable(text('rules')),
  /** Everybody sees matches, standings and brackets before the start. */
  revealDraw: flag('reveal_draw'),
  hideRoster: flag('hide_roster'),
  tiebreaker1: tiebreaker('tiebreaker_1'),
  tiebreaker2: tiebreaker('tiebreaker_2'),
  tiebreaker3: tiebreaker('tiebreaker_3'),
  tiebreaker4: tiebreaker('tiebreaker_4'),
  showSeeds: flag('show_seeds'),
  /** The organisers seed playoffs and consolation bracket themselves. */
  manualSeeding: flag('manual_seeding'),
  showGroups: flag('show_groups'),
  autoApproveSpectators: flag('auto_approve_spectators'),
  locationId: nullable(number('locationId')),
  /** Null while it is to be determined. */
  location: nullable(one('location', () => Location)),
  participants: list(many('participants', () => CompetitionParticipant)),
  teams: list(many('teams', () => CompetitionTeam)),
  teamMembers: list(many('team_members', () => CompetitionTeamMember)),
  media: competitionMedia,
  /** Newest first. */
  statusHistory: list(many('status_history', () => CompetitionStatusHistory)),
  matches: list(many('matches', () => CompetitionMatch)),
  results: list(many('results', () => CompetitionResult, 'type')),
  /** The clubs to which it belongs. */
  references: list(many('references', () => CompetitionReference)),
  awards: list(many('awards', () => Award)),
  theme: one('theme', () => CompetitionTheme) as Field<CompetitionTheme, 'theme'>,
  kudos: local<readonly Kudo[]>('kudos', []),
  statLine: { ...statLine, onReply: 'null-clears' } as typeof statLine,
  /** The sets created for each match. */
  setConfigurations: plain('set_configurations', [] as readonly { label: string }[]),
  /** Client-only: the participants picked for a team that is being created. */
  draffTeamParticipants: local<readonly CompetitionParticipant[]>('draft_team_participants', []),
} satisfies FieldsOf<CompetitionSettings & CompetitionFormat>;
