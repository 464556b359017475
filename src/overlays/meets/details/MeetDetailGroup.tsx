import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { getMoment } from '~/common/time';
import { capitalize } from '~/common/utilities';
import { BaseComponent } from '~/components/base';
import { GroupAvatar } from '~/components/clubs/GroupAvatar';
import { Button, Text, Touchable } from '~/components/ui';
import type { Meet } from '~/stores/meets';
import { ClubTags } from '~/components/details/ClubTags';
import { FollowButton } from './FollowButton';

interface Props {
  meet: Meet;
  context?: 'listing';
}

const weekdayName = (isoWeekday: number) =>
  capitalize(getMoment().onIsoWeekday(isoWeekday).format(i18n.s('datetime:full_day_only')).toLowerCase());

/** The hosting club, and the weekday of its recurring schedule. */
export class MeetDetailGroup extends BaseComponent<Props> {
  private readonly onShowGroupDetail = () => {
    const path = `/overlays/clubs/${this.props.meet.groups[0]?.groupId}`;
    const { navigation } = this.stores.services;
    if (!navigation.sendToTop(path)) void navigation.post(path);
  };

  private readonly onSeeSchedule = () =>
    void this.stores.services.navigation.post(
      `/overlays/schedules/schedule-detail/${this.props.meet.scheduleId}`,
    );

  override template({ meet, context }: Props) {
    const { groupRef: club, scheduleRef: schedule } = meet;
    if (!club) return null;
    return (
      <View style={styles.band}>
        <Touchable onPress={this.onShowGroupDetail} style={styles.club}>
          <GroupAvatar
            imageUrl={club.imageUrl}
            sportId={club.sportId}
            size="sm"
            style={schedule && styles.larger}
          />
          <View style={styles.words}>
            <Text type="item" numberOfLines={2}>
              {club.name}
            </Text>
            {schedule && (
              <Text type="note">
                {i18n.s('MeetDetailOverlay:every_day', { day: weekdayName(schedule.frequencyUnit) })}
              </Text>
            )}
          </View>
        </Touchable>
        {context === 'listing' ? (
          <FollowButton club={club} />
        ) : (
          schedule && (
            <Button
              size="xs"
              type="blue-stroke"
              label={i18n.s('MeetDetailOverlay:see_schedule')}
              onPress={this.onSeeSchedule}
            />
          )
        )}
        <ClubTags club={club} tagIds={meet.groupTagIds} />
      </View>
    );
  }
}

const styles = StyleSheet.create({
  band: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: scale(12),
    paddingVertical: verticalScale(10),
    paddingHorizontal: scale(16),
    backgroundColor: Colors.LIGHTGREEN,
  },
  club: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: scale(12) },
  larger: { width: scale(40), height: scale(40), borderRadius: scale(20) },
  words: { flex: 1 },
});
