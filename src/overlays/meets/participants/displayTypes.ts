import { MeetParticipantTag, type Sport, SportSublocationType } from 'contract';
import { Colors, type IconName } from '~/common/colors';
import i18n from '~/common/i18n';

/** The orders of the confirmed list. A value is also the end of its text key. */
export const SORT_TYPE = {
  LastConfirmed: 'last_confirmed',
  Alphabetical: 'alphabetical',
  SkillLevel: 'skill_level',
  Courts: 'courts',
  Teams: 'teams',
  Gender: 'gender',
  Payment: 'payment',
  Positions: 'positions',
  Attendance: 'attendance',
  DUPRSingles: 'dupr_singles',
  DUPRDoubles: 'dupr_doubles',
  TeeTime: 'tee_time',
} as const;
export type SortType = (typeof SORT_TYPE)[keyof typeof SORT_TYPE];

/** The optional details of a participant card. */
export const VISIBILITY_TYPE = {
  ShowSelfRating: 'show_self_rating',
  ShowDuprRatings: 'show_dupr_ratings',
  ShowAgeGroup: 'show_age_group',
  ShowGender: 'show_gender',
  ShowCourts: 'show_courts',
  ShowClubTags: 'show_club_tags',
  ShowParticipantTags: 'show_participant_tags',
} as const;
export type VisibilityType = (typeof VISIBILITY_TYPE)[keyof typeof VISIBILITY_TYPE];

const Tag = MeetParticipantTag;

/** The tags that cards can show, in the order of their chips. */
export const DISPLAY_TAGS: readonly MeetParticipantTag[] = [
  Tag.Paid,
  Tag.Unpaid,
  Tag.Membership,
  Tag.PunchCard,
  Tag.Guest,
  Tag.Cash,
  Tag.Digital,
  Tag.CheckedIn,
  Tag.NoShow,
  Tag.Late,
  Tag.Excused,
];

const TAG_COLORS: Partial<Record<MeetParticipantTag, string>> = {
  [Tag.Unpaid]: Colors.RED,
  [Tag.NoShow]: Colors.RED,
  [Tag.Late]: Colors.RED,
  [Tag.Guest]: Colors.YELLOW,
  [Tag.Excused]: Colors.YELLOW,
  // They only say how somebody pays.
  [Tag.Cash]: Colors.DARKGRAY,
  [Tag.Digital]: Colors.DARKGRAY,
};

export const tagColor = (tag: MeetParticipantTag): string => TAG_COLORS[tag] ?? Colors.GREEN;

export const tagName = (tag: MeetParticipantTag): string => i18n.s(`MeetDetailParticipantsComponent:${tag}`);

/** The sport's own word for its places: "Courts", "Lanes", "Groups". */
export const courtsWord = (sport: Sport | undefined): string =>
  i18n.s(sport ? `sports:${sport.key}.sublocations` : 'MeetDetailParticipantsComponent:sort.courts');

/** "court", "lane", "group" */
export const courtWord = (sport: Sport): string => i18n.s(`sports:${sport.key}.sublocation`).toLowerCase();

export const courtIcon = (sport: Sport | undefined): IconName =>
  sport?.sublocation_type === SportSublocationType.Group ? 'ico-circles' : 'ico-court';

export const sortName = (sort: SortType, sport: Sport | undefined): string =>
  sort === SORT_TYPE.Courts ? courtsWord(sport) : i18n.s(`MeetDetailParticipantsComponent:sort.${sort}`);
