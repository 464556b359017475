/*
 * Layers small marks over a participant's picture. The receipt depends on the tab's receiptIds,
 * while the right corner holds either the role mark or the team bib, as the caller chooses. A bib
 * needs a teamId and teams that aren't hidden from the viewer, so blind teams don't leak through
 * the picture.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale } from '~/common/scaling';
import { RoleMark, TeamBib } from '~/components/participants';
import { SvgIcon } from '~/components/ui';
import type { MeetParticipant } from '~/stores/meets';
import { ParticipantPicture } from '../ParticipantPicture';
import type { ParticipantsTab } from '../ParticipantsTab';

interface Props {
  tab: ParticipantsTab;
  participant: MeetParticipant;
  /**
   * Sets the picture and the role mark. The receipt and the bib keep fixed sizes whatever the
   * value.
   */
  size: number;
  /** In place of the team's bib. */
  showRoles?: boolean;
}

/** A participant's picture with its marks: the receipt at the left, the roles or the team at the right. */
export const CardPicture = observer(({ tab, participant, size, showRoles }: Props) => (
  <View>
    <ParticipantPicture participant={participant} startDateTime={tab.startDateTime} size={size} markNoShow />
    {tab.receiptIds.has(participant.id) && (
      <View style={styles.receipt}>
        <SvgIcon name="ico-receipt" size={12} />
      </View>
    )}
    {showRoles ? (
      <RoleMark participant={participant} size={size} />
    ) : (
      participant.teamId &&
      !tab.areTeamsHidden && (
        <View style={styles.bib}>
          <SvgIcon name="ico-bib" size={24} color={Colors.WHITE} style={styles.outline} />
          <TeamBib teamId={participant.teamId} size={19} />
        </View>
      )
    )}
  </View>
));

/**
 * Negative offsets let the marks overhang the picture's edge. The white bib of 24 lies behind the
 * coloured one of 19 as a rim, and its absolute position keeps it from taking up room beside it.
 */
const styles = StyleSheet.create({
  receipt: {
    position: 'absolute',
    left: scale(-4),
    bottom: scale(-2),
    width: scale(22),
    height: scale(22),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(11),
    backgroundColor: Colors.PALEGREEN,
    boxShadow: `0 0 0 ${scale(2)}px ${Colors.WHITE}`,
  },
  bib: {
    position: 'absolute',
    right: scale(-5),
    bottom: scale(-2),
    alignItems: 'center',
    justifyContent: 'center',
  },
  outline: { position: 'absolute' },
});
