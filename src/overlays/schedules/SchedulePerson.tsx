/*
 * Shows the people of a schedule, singly or as a row, with badges derived from their roles.
 * usersOf narrows the participants to users, SchedulePeople makes a cell of each, and
 * SchedulePerson turns the roles into flags and icons for PersonCell.
 */
import { ScheduleParticipantStatus, ScheduleParticipantType } from 'contract';
import { observer } from 'mobx-react-lite';
import { FlatList, StyleSheet, View } from 'react-native';
import { PersonCell } from '~/components/activityForm';
import { type IconName, scale } from '~/components/ui';
import type { Schedule, ScheduleParticipant } from '~/stores/schedules';

/**
 * Just the fields that decide on badges, so a whole participant fits as well as a smaller object.
 */
export type ScheduleRoles = Pick<ScheduleParticipant, 'isHost' | 'isCoach' | 'isPaymentCollector' | 'status'>;

/**
 * For these entries referenceId is a user id. Other participant types are left out, as their ids
 * must not be passed on as users. The order is kept.
 */
export const usersOf = ({ participants }: Pick<Schedule, 'participants'>) =>
  participants.filter(({ referenceType }) => referenceType === ScheduleParticipantType.User);

interface Props {
  userId: number;
  /**
   * Undefined for someone without roles, who is then shown with no badge.
   */
  roles: ScheduleRoles | undefined;
  /** Nobody plays in a listing, so the editor shows no player badge there. */
  showsPlayerBadge: boolean;
  onPress?: (userId: number) => void;
  onRemove?: (userId: number) => void;
}

/** A face with the badges of its roles: host, coach, payment collector, player. */
export const SchedulePerson = observer(({ roles, showsPlayerBadge, ...cell }: Props) => {
  // The order of the pushes is the order of the icons. An approved payment collector gets the card
  // and then the bib, but only the card when showsPlayerBadge is false.
  const icons: IconName[] = [];
  if (roles?.isPaymentCollector) icons.push('ico-card');
  // Any status other than Approved earns no player badge.
  if (showsPlayerBadge && roles?.status === ScheduleParticipantStatus.Approved) icons.push('ico-bib-stroke');
  return <PersonCell {...cell} isHost={roles?.isHost} isCoach={roles?.isCoach} moreIcons={icons} />;
});

/**
 * Leaves out onRemove, so people in the strip can be tapped but not removed. These props go
 * unchanged to each person, while userId and roles come from the participant.
 */
type StripProps = Pick<Props, 'showsPlayerBadge' | 'onPress'> & { schedule: Pick<Schedule, 'participants'> };

/** A schedule's people in one row that scrolls sideways. */
export const SchedulePeople = observer(({ schedule, ...person }: StripProps) => (
  <FlatList
    horizontal
    data={usersOf(schedule)}
    extraData={person.showsPlayerBadge}
    keyExtractor={({ referenceId }) => String(referenceId)}
    initialNumToRender={8}
    maxToRenderPerBatch={8}
    showsHorizontalScrollIndicator={false}
    contentContainerStyle={styles.strip}
    renderItem={({ item }) => (
      <View style={styles.cell}>
        <SchedulePerson userId={item.referenceId} roles={item} {...person} />
      </View>
    )}
  />
));

const styles = StyleSheet.create({
  strip: { paddingHorizontal: scale(6), paddingVertical: scale(8) },
  cell: { width: scale(82), paddingHorizontal: scale(2) },
});
