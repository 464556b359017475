/*
 * Builds the choices for a club's settings as plain value and label objects, most with a note. The
 * lists are functions, so their texts are looked up at each call and not once when the module
 * loads.
 */
import { GroupCreateMeetPermission, GroupGateType, GroupVisibility } from 'contract';
import i18n from '~/common/i18n';
import { levelName } from '~/components/sports/sportNames';
import type { Group } from '~/stores/groups';

/**
 * `label` and `note` are translation keys, not finished texts. The `const` type parameter keeps
 * the literal type of `value`, so callers get the exact choice and not a widened string or number.
 */
export const option = <const Value>(value: Value, label: string, note: string) => ({
  value,
  label: i18n.s(label),
  note: i18n.s(note),
});

export const visibilityOptions = () => [
  option(GroupVisibility.Public, 'groups:public', 'groups:publicTip'),
  option(GroupVisibility.Private, 'groups:private', 'groups:privateTip'),
];

export const gateTypeOptions = () => [
  option(GroupGateType.AdminGated, 'groups:adminGate', 'groups:adminGatedTip'),
  option(GroupGateType.MemberGated, 'groups:memberGated', 'groups:memberGatedTip'),
];

export const meetPermissionOptions = () => [
  option(GroupCreateMeetPermission.Admin, 'groups:adminOnly', 'groups:adminOnlyTip'),
  option(GroupCreateMeetPermission.AdminMember, 'groups:adminMembers', 'groups:adminMembersTip'),
];

/** Null stands for all levels. */
export const levelOptions = (sport: Group['sport']): { value: number | null; label: string }[] => [
  { value: null, label: i18n.s('sports:all_levels') },
  ...(sport?.levels.map((level) => ({ value: level.id, label: levelName(sport, level) })) ?? []),
];
