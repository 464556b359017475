import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { BaseStyles, cardStyle, Colors, scale, StatusPill, Text, Touchable } from '~/components/ui';
import type { Schedule } from '~/stores/schedules';
import { isPaused, openSchedule, stackedStartTime } from './clubSchedules';

const NAMED = 2;

export const GroupActivitiesScheduleCardComponent = observer(({ schedule }: { schedule: Schedule }) => {
  const { name, participants } = schedule;
  const paused = isPaused(schedule);
  return (
    <Touchable style={[cardStyle, styles.card]} onPress={() => openSchedule(schedule)}>
      <View style={[styles.time, paused && styles.paused]}>
        <Text size={12} weight={800} align="center">
          {stackedStartTime(schedule)}
        </Text>
      </View>
      <View style={styles.words}>
        <Text type="item">{name}</Text>
        {participants.length > 0 && (
          <View style={styles.people}>
            {participants.slice(0, NAMED).map(({ referenceId, reference }) => (
              <View key={referenceId} style={styles.person}>
                <PlayerAvatar player={reference} size={22} disabled />
                <Text size={11} numberOfLines={1} style={styles.name}>
                  {reference?.name}
                </Text>
              </View>
            ))}
            {participants.length > NAMED && (
              <StatusPill label={`+${participants.length - NAMED}`} color={Colors.LIGHTBLUE} />
            )}
          </View>
        )}
      </View>
      {paused && (
        <Text type="groupLabel" size={10} style={BaseStyles.alignSelfLeft}>
          {i18n.s('groups:paused')}
        </Text>
      )}
    </Touchable>
  );
});

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    marginHorizontal: scale(12),
    marginBottom: scale(12),
    padding: scale(12),
  },
  time: {
    width: scale(48),
    height: scale(48),
    borderRadius: scale(24),
    justifyContent: 'center',
    backgroundColor: Colors.PALEGREEN,
  },
  paused: { backgroundColor: Colors.LIGHTERGRAY },
  words: { flex: 1, gap: scale(4) },
  people: { flexDirection: 'row', alignItems: 'center', gap: scale(8) },
  person: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: scale(4) },
  name: { flexShrink: 1 },
});
