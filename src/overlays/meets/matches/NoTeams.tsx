/*
 * Tells the user that the meet has no teams and offers two ways out: generating teams or going to
 * the participants of the meet. Both buttons get their handler from leaveFor, so a caller's
 * cleanup runs whichever is pressed.
 */
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { Button, LinkButton } from '~/components/ui';
import type { Meet } from '~/stores/meets';
import { openTeamGenerator, returnToMeet } from './links';
import { Problem } from './Problem';

/** The ways to get preset teams. `onLeave` runs before either of them opens. */
export function NoTeams({ meet, onLeave }: { meet: Meet; onLeave?: () => void }) {
  // Returns a handler and runs nothing yet. A picker can pass its close function as onLeave, so
  // that it is gone before the next page opens.
  const leaveFor = (open: () => unknown) => () => {
    onLeave?.();
    open();
  };
  return (
    <View style={styles.block}>
      <Problem text={i18n.s('MeetMatches:no_teams')} />
      <View style={styles.row}>
        <Button
          size="sm"
          label={i18n.s('matches:generate_teams')}
          onPress={leaveFor(() => openTeamGenerator(meet))}
        />
        <LinkButton
          label={i18n.s('MeetMatches:manage_participants.cta')}
          onPress={leaveFor(() => returnToMeet(meet, 'participants'))}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: verticalScale(8) },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: scale(14) },
});
