import i18n from '~/common/i18n';
import { formatDateFromUnix, getMoment } from '~/common/time';
import { Colors } from '~/components/ui';
import stores from '~/stores';
import type { GroupTag } from '~/stores/groups';

export const openTagMembers = ({ groupId, id }: GroupTag) =>
  void stores.services.navigation.post(`/overlays/groups/${groupId}/tags/${id}/manage`);

export const tagHolder = ({ users }: GroupTag, userId: number) =>
  users.find((holder) => holder.userId === userId);

/** The last second of that day on the device. Days with a clock change are not 24 hours long. */
export const expiryOn = (day: Date): number => getMoment(day).endOf('day').unix();

/** In the device's zone, in which the day was chosen. */
export const expiryDate = (expiredAt: number) =>
  formatDateFromUnix(expiredAt, undefined, i18n.s('datetime:month_date_year_format'));

/** The line below a holder's name: red when the tag ends within a week. */
export function expiryNote(tag: GroupTag, userId: number): { text: string; color?: string } | null {
  const holder = tagHolder(tag, userId);
  if (!holder?.expiredAt) return null;
  const text = i18n.s('GroupTagMemberList:item_exp_at_x', { x: expiryDate(holder.expiredAt) });
  return { text, color: holder.willBeExpiredInAWeek ? Colors.RED : undefined };
}

/** Asks for the last day, if any, and gives the tag to the member or changes its end. */
export function tagMember(tag: GroupTag, userId: number, onTagged?: () => void): void {
  const { app, groups } = stores.services;
  const save = async (expiredAt?: number) => {
    const { isSuccess } = await groups.groupTag.upsertGroupTagUser(tag.groupId, tag.id, userId, expiredAt);
    if (isSuccess) onTagged?.();
  };
  app.ui.showCalendarDatePicker({
    title: i18n.s('GroupTagMemberList:ExpirationPicker:title'),
    positiveButtonLabel: i18n.s('GroupTagMemberList:ExpirationPicker:positive_option'),
    negativeOptionString: i18n.s('GroupTagMemberList:ExpirationPicker:negative_option'),
    minDate: new Date(),
    onSelect: (day) => void save(expiryOn(day)),
    onNegativeSelect: () => void save(),
  });
}
