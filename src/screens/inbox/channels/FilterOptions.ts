/*
 * Defines the inbox filters, their labels and the channel types behind them. `ChannelList` uses
 * `typesOf` twice, for its requests and to decide whether a live update fits, so both follow the
 * same table. The user's permissions decide which filters are offered and narrow what `All` means
 * for staff.
 */
import { ChannelType, UserPermissions } from 'contract';
import stores from '~/stores';

/** Which chats the inbox shows. */
export const FilterOptions = {
  All: 'all',
  Unread: 'unread',
  Direct: 'direct',
  ActiveSupport: 'active_support',
  GroupSupport: 'club_support',
  Support: 'support',
  Group: 'club',
  Activity: 'activity',
  Archived: 'archived',
} as const;
/**
 * Shares its name with the constant, so one import gives both the values and the union `'all' |
 * 'unread' | …`.
 */
export type FilterOptions = (typeof FilterOptions)[keyof typeof FilterOptions];

const { ActiveSupport, Activity, All, Archived, Direct, Group, GroupSupport, Support, Unread } =
  FilterOptions;
const Type = ChannelType;

interface Filter {
  key: FilterOptions;
  /** A text key. */
  text: string;
  /** Offered to support staff only. */
  isForStaff?: boolean;
  /** Absent for all types. */
  types?: readonly ChannelType[];
}

/**
 * `Support` adds two more customer types to these. `ALL_FOR_STAFF` contains these three but not
 * the other two.
 */
const WITH_STAFF = [Type.GroupBDSupport, Type.CustomerReferralActiveSupport, Type.CustomerActiveFeedback];

/** In the order of the filter sheet. */
export const FILTERS: readonly Filter[] = [
  { key: All, text: 'common:all' },
  { key: Unread, text: 'common:unread' },
  { key: Direct, text: 'InboxScreen:direct', types: [Type.None] },
  { key: ActiveSupport, text: 'common:active_support', isForStaff: true, types: WITH_STAFF },
  { key: GroupSupport, text: 'common:club_support', isForStaff: true, types: [Type.GroupBDSupport] },
  {
    key: Support,
    text: 'common:support',
    types: [...WITH_STAFF, Type.CustomerReferralSupport, Type.CustomerFeedback],
  },
  { key: Group, text: 'common:club', types: [Type.Group] },
  {
    key: Activity,
    text: 'common:activity',
    types: [
      Type.Meet,
      Type.CompetitionCaptains,
      Type.CompetitionStaff,
      Type.CompetitionTeam,
      Type.CompetitionGeneral,
    ],
  },
  { key: Archived, text: 'common:archived' },
];

/** Staff are in every customer's chat, and want only those that await a reply. */
const ALL_FOR_STAFF = [
  Type.None,
  Type.Group,
  Type.GroupBDSupport,
  Type.Meet,
  Type.CompetitionGeneral,
  Type.CompetitionCaptains,
  Type.CompetitionStaff,
  Type.CompetitionTeam,
  Type.CustomerActiveFeedback,
  Type.CustomerReferralActiveSupport,
];

const { BDSupport, ManageProductFeedback } = UserPermissions;
/**
 * Reads the permissions at each call, so a change of user or rights counts without reloading the
 * module.
 */
const may = (permission: UserPermissions) => stores.states.user.permissions.includes(permission);

export const isOffered = ({ isForStaff }: Filter): boolean => !isForStaff || may(BDSupport);

/** The channel types to request; null for all. */
export function typesOf(filter: FilterOptions): readonly ChannelType[] | null {
  // Either permission narrows `All`, while the staff filters in the sheet need `BDSupport`.
  if (filter === All && (may(BDSupport) || may(ManageProductFeedback))) return ALL_FOR_STAFF;
  // `Unread` and `Archived` have no types and give null here, also for staff; `ChannelList` sends
  // them to the server as separate flags.
  return FILTERS.find(({ key }) => key === filter)?.types ?? null;
}
