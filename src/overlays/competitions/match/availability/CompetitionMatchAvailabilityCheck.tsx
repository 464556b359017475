/*
 * Shows a banner with the question and the answer buttons to a user who is expected at the match,
 * and nothing to others. The buttons save the answer themselves, so the banner only reads the
 * match.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, SvgIcon, Text } from '~/components/ui';
import type { MatchProps } from '../../matches/card/sides';
import { isAskedForAvailability } from './availability';
import { AvailabilityButtons } from './AvailabilityButtons';

/** Asks the match's players and referees whether they will be there. */
export const CompetitionMatchAvailabilityCheck = observer((props: MatchProps) => {
  if (!isAskedForAvailability(props)) return null;
  // Undefined for a player whose team is in the match but who has no entry yet. The referee icon
  // and line are then left out, and no button is marked as current.
  const own = props.match.userParticipant;
  return (
    <View style={styles.banner}>
      <View style={styles.header}>
        {own?.isReferee && <SvgIcon name="ico-ref" size={20} />}
        <View style={styles.words}>
          {own?.isReferee && <Text size={12}>{i18n.s('matches:youre_ref')}</Text>}
          <Text type="item">{i18n.s('matches:extend_match_title')}</Text>
        </View>
      </View>
      <AvailabilityButtons match={props.match} current={own?.status} wording="short" />
    </View>
  );
});

const styles = StyleSheet.create({
  banner: {
    gap: scale(10),
    paddingHorizontal: scale(16),
    paddingVertical: scale(14),
    backgroundColor: Colors.PALEYELLOW,
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: scale(10) },
  words: { flex: 1 },
});
