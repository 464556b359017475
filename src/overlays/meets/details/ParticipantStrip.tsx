import { MeetParticipantStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { SvgIcon, Text, Touchable } from '~/components/ui';
import type { Meet } from '~/stores/meets';
import { Band } from '~/components/details/Band';
import { MeetDetailParticipantCircle, MoreCircle, OpenCircle } from './MeetDetailParticipantCircle';
import { isDroppin } from '~/components/participants';
import { stripOf, turnout } from './strip';

const { Invited, Requested, Waitlist } = MeetParticipantStatus;

/** "3 invited · 2 waitlisted" */
function waiting({ isPast, participants }: Meet): string {
  if (isPast) {
    const { length: num } = participants.filter(({ isNoShow }) => isNoShow);
    return num ? i18n.s('meets:num_no_shows', { num }) : '';
  }
  const count = (wanted: MeetParticipantStatus) =>
    participants.filter(({ status }) => status === wanted).length;
  const counts: [number, string][] = [
    [count(Requested), i18n.s('meets:requested')],
    [count(Invited), i18n.s('meets:invited')],
    [count(Waitlist), i18n.s('MeetDetailOverlay:waitlisted')],
  ];
  return counts
    .filter(([number]) => number > 0)
    .map(([number, word]) => `${number} ${word.toLowerCase()}`)
    .join(' · ');
}

/** A summary of the participants; a press shows the full list. */
export const ParticipantStrip = observer(({ meet, onPress }: { meet: Meet; onPress: () => void }) => {
  const { faces, hosts, more, open } = stripOf(meet);
  const note = waiting(meet);
  const title = turnout(meet);
  return (
    <Band>
      <Touchable onPress={onPress}>
        <View style={styles.head}>
          <Text type="item">{title}</Text>
          <SvgIcon name="ico-arrow-right" size={14} color={Colors.DARKGRAY} />
        </View>
        <View style={styles.row} aria-hidden>
          {faces.map((entry, index) => (
            <MeetDetailParticipantCircle
              key={entry.id}
              participant={entry}
              isDroppin={isDroppin(meet, entry)}
              isLastHost={index === hosts - 1 && faces.length + open > hosts}
            />
          ))}
          {Array.from({ length: open }, (_, place) => (
            <OpenCircle key={place} />
          ))}
          {more > 0 && <MoreCircle count={more} />}
        </View>
        {note !== '' && <Text type="note">{note}</Text>}
      </Touchable>
    </Band>
  );
});

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(5),
    marginTop: verticalScale(9),
    marginBottom: verticalScale(7),
  },
});
