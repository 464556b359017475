import { PICKLEBALL_SPORT_ID } from 'contract';
import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { formatDateFromUnix } from '~/common/time';
import { capitalize } from '~/common/utilities';
import { weekdayName } from '~/components/dates/weekdays';
import { audienceText } from '~/components/details/audienceText';
import { Band } from '~/components/details/Band';
import { CancellationFact } from '~/components/details/CancellationFact';
import { Fact } from '~/components/details/Fact';
import { feeText } from '~/components/details/feeText';
import { PlaceFact } from '~/components/details/PlaceFact';
import { DUPRSubmissionInfo } from '~/components/participants/DUPRSubmissionInfo';
import { teeTime } from '~/components/participants/teeTimes';
import { openPlayer } from '~/components/players/openPlayer';
import { BaseStyles, Colors, scale, SPORT_ICON_MAP, Text, verticalScale } from '~/components/ui';
import { Hyperlink } from '~/components/ui/links/Hyperlink';
import type { Schedule } from '~/stores/schedules';
import { SchedulePeople } from '../SchedulePerson';
import {
  formatName,
  formattedSportLevel,
  levelBasisNote,
  levelGateNote,
  openingNote,
} from '../scheduleTexts';

interface Props {
  schedule: Schedule;
  /** The start of one week's meet, in Unix seconds. It replaces the weekly pattern. */
  occurrence?: number;
}

const WhenFacts = observer(({ schedule, occurrence }: Props) => {
  if (occurrence !== undefined) {
    const pattern = i18n.s('ScheduledMeetDetailOverlay:meet_time');
    return (
      <Fact
        icon="ico-calendar"
        text={formatDateFromUnix(occurrence, schedule.community?.timezone, pattern)}
      />
    );
  }
  const day = i18n.s('MeetDetailOverlay:every_day', { day: weekdayName(schedule.frequencyUnit, 'dddd') });
  const time = teeTime(schedule.startTime);
  return (
    <>
      <Fact icon="ico-calendar" text={i18n.s('ScheduleDetailOverlay:day_at', { day, time })} />
      <Fact icon="ico-timer" text={openingNote(schedule)} />
    </>
  );
});

const SportFact = observer(({ schedule, occurrence }: Props) => {
  const sport = schedule.group?.sport;
  if (!sport) return null;
  const isWeekly = occurrence === undefined;
  const level = formattedSportLevel(schedule) || (isWeekly ? '' : i18n.s('sports:all_levels'));
  const [basis, gate] = [levelBasisNote(schedule), levelGateNote(schedule)];
  return (
    <Fact
      icon={SPORT_ICON_MAP[sport.key]}
      text={[capitalize(formatName(schedule)), level].filter(Boolean).join(' • ')}
      note={isWeekly ? [basis, gate].filter(Boolean).join('\n') : null}
    />
  );
});

/** The people, settings and notes that every meet of the schedule gets. */
export const ScheduleFacts = observer((props: Props) => {
  const { schedule } = props;
  const [audience, fee] = [audienceText(schedule), feeText(schedule)];
  return (
    <ScrollView style={BaseStyles.flex1} contentContainerStyle={styles.content}>
      {schedule.participants.length > 0 && (
        <View style={styles.people}>
          <SchedulePeople schedule={schedule} showsPlayerBadge onPress={openPlayer} />
        </View>
      )}
      <View style={styles.facts}>
        <WhenFacts {...props} />
        <PlaceFact location={schedule.location} />
        <SportFact {...props} />
        {audience ? <Fact icon="ico-ball-boy" text={audience} /> : null}
        <CancellationFact threshold={schedule.cancellationThreshold} />
        {fee ? <Fact icon="ico-tag" text={fee} /> : null}
        {schedule.group?.sportId === PICKLEBALL_SPORT_ID && <DUPRSubmissionInfo schedule={schedule} />}
      </View>
      {schedule.notes ? (
        <Band>
          <Text type="item" role="heading" style={styles.notesTitle}>
            {i18n.s('CoachDetailInfoComponent:notes')}
          </Text>
          <Hyperlink text={schedule.notes} />
        </Band>
      ) : null}
    </ScrollView>
  );
});

const styles = StyleSheet.create({
  content: { paddingBottom: verticalScale(24) },
  people: { borderBottomWidth: scale(6), borderBottomColor: Colors.LIGHTBLUE },
  facts: { paddingVertical: verticalScale(6) },
  notesTitle: { marginBottom: verticalScale(4) },
});
