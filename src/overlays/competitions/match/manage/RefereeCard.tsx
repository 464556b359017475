/*
 * Draws one candidate for refereeing as a checkbox with a picture, a name and badges. A candidate
 * is a team or a person, told apart by `context`, and `RefereePicture` turns either into the right
 * avatar. The picture is exported for the strip of selected referees too. The card doesn't keep
 * the selection itself: the parent passes `isActive`, and a tap runs the parent's `onPress`.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { CompetitionParticipantAvatar } from '~/components/competitions/CompetitionParticipantAvatar';
import { TeamAvatar } from '~/components/competitions/TeamAvatar';
import { useAsyncAction } from '~/components/forms';
import { Colors, scale, SvgIcon, Text, Tick, Touchable } from '~/components/ui';
import type { Competition } from '~/stores/competitions';
import type { RefereeCandidate } from './referees';

interface Props {
  competition: Competition;
  candidate: RefereeCandidate;
}

/**
 * Checking `context` also narrows the union, so each avatar gets the type that it expects.
 */
export const RefereePicture = ({ competition, candidate, size }: Props & { size: number }) =>
  candidate.context === 'team' ? (
    <TeamAvatar competition={competition} team={candidate} size={size} />
  ) : (
    <CompetitionParticipantAvatar participant={candidate} size={size} />
  );

/** A person or a team who can referee. */
export const RefereeCard = observer((props: Props & { isActive: boolean; onPress: () => unknown }) => {
  const { competition, candidate, isActive, onPress } = props;
  // Each card has its own action, so a pending save fades and marks busy that one card, and the
  // others can still be tapped.
  const toggle = useAsyncAction();
  // Undefined for a team, which keeps the admin and referee badges for people.
  const person = candidate.context === 'participant' ? candidate : undefined;
  return (
    <Touchable
      role="checkbox"
      aria-checked={isActive}
      aria-busy={toggle.isBusy}
      onPress={() => toggle.run(onPress)}
      style={styles.card}
    >
      <View aria-hidden style={[styles.ring, isActive && styles.active, toggle.isBusy && styles.busy]}>
        <RefereePicture competition={competition} candidate={candidate} size={44} />
        {(person?.isAdmin || person?.isReferee) && (
          <View style={styles.badge}>
            {person.isAdmin && <SvgIcon name="ico-admin" size={9} color={Colors.WHITE} />}
            {person.isReferee && <SvgIcon name="ico-ref" size={9} color={Colors.WHITE} />}
          </View>
        )}
        {isActive && <Tick size={16} style={styles.tick} />}
      </View>
      <Text size={11} align="center" numberOfLines={2} color={isActive ? Colors.BLUE : Colors.BLACK}>
        {candidate.name}
      </Text>
    </Touchable>
  );
});

/**
 * A shadow without offset or blur, spread by 1.5, draws a white rim around the badge and the tick
 * without taking any room in the layout.
 */
const outline = `0 0 0 ${scale(1.5)}px ${Colors.WHITE}`;

/**
 * The ring has a border even when inactive, in a transparent colour, so selecting a card doesn't
 * move its picture.
 */
const styles = StyleSheet.create({
  // Not 20%: phones may round five of them up to more than the row.
  card: { width: '19.9%', alignItems: 'center', gap: scale(2), paddingTop: scale(2) },
  ring: {
    padding: scale(2),
    borderWidth: scale(2),
    borderColor: Colors.TRANSPARENT,
    borderRadius: scale(30),
  },
  active: { borderColor: Colors.BLUE },
  busy: { opacity: 0.4 },
  badge: {
    position: 'absolute',
    right: scale(-2),
    bottom: 0,
    flexDirection: 'row',
    gap: scale(2),
    padding: scale(3),
    borderRadius: scale(10),
    backgroundColor: Colors.BLUE,
    boxShadow: outline,
  },
  tick: { position: 'absolute', top: scale(-2), right: scale(-2), boxShadow: outline },
});
