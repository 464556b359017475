/*
 * Derives the activities on offer from the user's rights and the club's sport, and draws each as a
 * coloured row that opens its editor. The choices are plain data with translation keys, an icon
 * and a route, so a new kind of activity needs only another entry. They are worked out again on
 * each render, and a change of rights or sport shows up without further code.
 */
import { ScheduleContext, SportCompetitionType } from 'contract';
import { observer } from 'mobx-react-lite';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import i18n from '~/common/i18n';
import { BaseStyles, Colors, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { Group } from '~/stores/groups';

interface Props {
  /**
   * Its id goes into each editor's route, and its rights and sport decide which rows appear.
   */
  group: Group;
  /** One of the push types of navigation, for the editor that opens. */
  pushType?: number;
  /**
   * Applied last to each row, so it can also override the row's background colour.
   */
  optionStyle?: StyleProp<ViewStyle>;
}

/**
 * False while the sport is unknown. That test comes first, which is what makes the assertion after
 * it hold.
 */
export const hasCompetitions = ({ sport }: Group): boolean =>
  Boolean(sport) && sport!.competition_type !== SportCompetitionType.None;

/**
 * An entry whose condition fails becomes false and is filtered out at the end. A member who is no
 * admin gets only the one-off meet. An admin of an external club also gets the recurring schedule,
 * and an admin of any other club gets all three if its sport has competitions. The titles serve as
 * React keys, so they have to differ.
 */
function optionsOf(group: Group) {
  const { id, isExternal, isUserAdmin } = group;
  return [
    isUserAdmin && {
      title: 'groups:create_recurring_schedule',
      note: 'groups:create_recurring_schedule_note',
      icon: 'ico-schedule' as const,
      color: Colors.PALEGREEN,
      uri: `/overlays/schedules/upsert-schedule/${ScheduleContext.Group}/${id}`,
    },
    {
      title: 'groups:create_one_off_meet',
      note: 'groups:create_one_off_meet_note',
      icon: 'ico-calendar' as const,
      color: Colors.PALEBLUE,
      uri: `/overlays/create-meet/group/${id}`,
    },
    isUserAdmin &&
      !isExternal &&
      hasCompetitions(group) && {
        title: 'common:create_competition',
        note: 'groups:create_club_level_competition_des',
        icon: 'ico-trophy' as const,
        color: Colors.PALEYELLOW,
        uri: `/overlays/competitions/create-competition/group/${id}`,
      },
  ].filter((option) => option !== false);
}

/** The kinds of activity that the user may create for a club. */
export const CreateClubActivityOptions = observer(({ group, pushType, optionStyle }: Props) => (
  <View style={styles.list}>
    {optionsOf(group).map(({ title, note, icon, color, uri }) => (
      <Touchable
        key={title}
        style={[styles.option, { backgroundColor: color }, optionStyle]}
        onPress={() => stores.services.navigation.post(uri, null, undefined, pushType)}
      >
        <View style={styles.disc}>
          <SvgIcon name={icon} size={20} />
        </View>
        <View style={BaseStyles.flex1}>
          <Text type="item">{i18n.s(title)}</Text>
          <Text type="note" color={Colors.BLACK}>
            {i18n.s(note)}
          </Text>
        </View>
        <SvgIcon name="ico-arrow-right" size={16} />
      </Touchable>
    ))}
  </View>
));

/**
 * The disc's radius of 22 is half its side of 44, which makes it round. Change them together.
 */
const styles = StyleSheet.create({
  list: { gap: scale(10) },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    padding: scale(14),
    borderRadius: scale(16),
  },
  disc: {
    width: scale(44),
    height: scale(44),
    borderRadius: scale(22),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.WHITE,
  },
});
