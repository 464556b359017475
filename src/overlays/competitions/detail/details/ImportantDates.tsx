import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { getMoment } from '~/common/time';
import { capitalize } from '~/common/utilities';
import { Band } from '~/components/details/Band';
import { Colors, scale, Text, verticalScale } from '~/components/ui';
import stores from '~/stores';
import type { Competition } from '~/stores/competitions';

/** A timeline from the opening of registration to the first match, in the community's time zone. */
export const ImportantDates = observer(({ competition }: { competition: Competition }) => {
  const now = stores.states.app.currentTimestamp;
  const { lockRegistration, registrationDeadline: closes } = competition;
  // It stays closed when the deadline has moved with the start, and an organizer can close it early.
  const isClosedEarly = lockRegistration && closes > now;
  const steps = [
    { title: 'UpsertCompetitionOverlay:registration_open', time: competition.registrationStart },
    {
      title: 'UpsertCompetitionOverlay:early_bird_deadline',
      time: competition.registrationEarlyBirdDeadline ?? 0,
    },
    { title: 'UpsertCompetitionOverlay:registration_deadline', time: isClosedEarly ? 0 : closes },
    {
      title: 'UpsertCompetitionOverlay:competition_starting_date_time.description',
      time: competition.firstStart,
    },
  ].filter(({ time }) => time > 0);
  const next = steps.find(({ time }) => time > now);
  const pattern = i18n.s('UpsertCompetitionOverlay:timeline_date_time_format');
  return (
    <Band>
      <Text type="section" role="heading" style={styles.heading}>
        {i18n.s('CompetitionDetailOverlay:important_dates')}
      </Text>
      {steps.map((step, index) => {
        const isPast = step.time <= now;
        const isLast = index === steps.length - 1;
        return (
          <View key={step.title} style={styles.row}>
            <View style={styles.track}>
              <View style={[styles.dot, step === next && styles.next, isPast && styles.past]} />
              {!isLast && <View style={[styles.line, isPast && styles.past]} />}
            </View>
            <Text size={13} weight={700} style={[styles.title, !isLast && styles.spaced]}>
              {i18n.s(step.title)}
            </Text>
            <Text size={13} weight={500} color={Colors.DARKGRAY}>
              {capitalize(getMoment(step.time * 1000, competition.community?.timezone).format(pattern))}
            </Text>
          </View>
        );
      })}
    </Band>
  );
});

const styles = StyleSheet.create({
  heading: { marginBottom: verticalScale(10) },
  row: { flexDirection: 'row', gap: scale(8) },
  track: { alignItems: 'center', top: scale(3) },
  dot: {
    width: scale(13),
    height: scale(13),
    borderRadius: scale(7),
    borderWidth: scale(2),
    borderColor: Colors.LIGHTGRAY,
  },
  line: { flex: 1, width: scale(2), backgroundColor: Colors.LIGHTGRAY },
  next: { borderColor: Colors.BLUE },
  past: { borderColor: Colors.BLUE, backgroundColor: Colors.BLUE },
  title: { flex: 1 },
  spaced: { paddingBottom: verticalScale(10) },
});
