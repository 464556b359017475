import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { duprSubmissionOf } from '~/components/matches/duprSubmission';
import { SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { Meet, MeetMatch } from '~/stores/meets';
import { courtOf } from '../courts';
import { sideNames, sidesOf } from '../sides';
import { MeetMatchTeamView } from './MeetMatchTeamView';
import { isPending, scoreText } from './rounds';

interface Props {
  meet: Meet;
  match: MeetMatch;
  isFullWidth?: boolean;
  /** An unsaved match: it has no score and is not pressable. */
  isPreview?: boolean;
}

export const MeetMatchesGridMatch = observer(({ meet, match, isFullWidth, isPreview }: Props) => {
  const court = match.sublocationIdx === null ? '' : courtOf(meet, match.sublocationIdx);
  const pending = isPending(match);
  const score = scoreText(match);
  const sides = sidesOf(match);
  const names = sides.map((side) => sideNames(meet, side).join(', ') || i18n.s('matches:no_players'));
  const open = () =>
    stores.services.navigation.post(`/overlays/meets/${meet.id}/matches/${match.id}/upsert-score`);
  return (
    <View style={styles.card}>
      {/* Behind the content, not around it: an empty side is a button of its own. */}
      {!isPreview && (
        <Touchable
          aria-label={[court, names.join(' – '), !pending && score].filter(Boolean).join(', ')}
          onPress={open}
          style={styles.button}
        />
      )}
      <View style={styles.header}>
        {court ? (
          <View style={styles.line}>
            <SvgIcon name="ico-court" size={13} color={Colors.DARKGRAY} />
            <Text size={11.5} weight={700} color={Colors.DARKGRAY}>
              {court}
            </Text>
          </View>
        ) : null}
        {!isPreview && (
          <Text
            size={12.5}
            weight={800}
            align="right"
            color={pending ? Colors.DARKGRAY : Colors.BLUE}
            style={styles.score}
          >
            {score}
          </Text>
        )}
      </View>
      <View style={styles.sides}>
        {sides.map((side, index) => (
          <MeetMatchTeamView
            key={index}
            meet={meet}
            side={side}
            matchId={match.id}
            pos={index ? 'right' : 'left'}
            hasLost={side !== null && side === match.losingTeam}
            isFullWidth={isFullWidth}
            isPreview={isPreview}
          />
        ))}
      </View>
      {duprSubmissionOf(match) && (
        <View style={styles.line}>
          <SvgIcon name="ico-dupr" size={13} color={Colors.DUPRBLUE} />
          <Text size={10.5} weight={700} color={Colors.DUPRBLUE}>
            {i18n.s('dupr:status.submitted')}
          </Text>
        </View>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  card: {
    flexGrow: 1,
    gap: verticalScale(6),
    padding: scale(8),
    borderWidth: 1,
    borderRadius: scale(12),
    borderColor: Colors.LIGHTGRAY,
    backgroundColor: Colors.WHITE,
  },
  button: { ...StyleSheet.absoluteFill, borderRadius: scale(12) },
  header: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: scale(4),
    pointerEvents: 'none',
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: scale(4), pointerEvents: 'none' },
  score: { flexGrow: 1 },
  sides: { flexDirection: 'row', gap: scale(4), pointerEvents: 'box-none' },
});
