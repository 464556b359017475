import { MeetParticipantStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors, type IconName, textColorOn } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { LoadingMark, SvgIcon, Text, Touchable } from '~/components/ui';
import type { ContentProps } from './ParticipantSheet';
import { isGolfFullSlot, statusAfterPress } from './sheetRules';

const { Approved, Hold, Waitlist } = MeetParticipantStatus;

/** Hold, waitlist and confirm, side by side. In golf, hold is the way to wait. */
export const RolesContentStatus = observer(({ sheet, participant }: ContentProps) => {
  const { meet, isGolf } = sheet.tab;
  const { isConfirm, isHold, isWaitlist } = participant;
  const isSlotFull = isGolfFullSlot(meet, participant);
  const num = meet.sortedParticipants.filter((entry) => entry.isWaitlist).indexOf(participant) + 1;
  const stateOf = (status: MeetParticipantStatus) => {
    const next = status === Approved && isSlotFull ? null : statusAfterPress(participant, status);
    return {
      isCurrent: participant.status === status,
      isBusy: sheet.tab.actions.isBusy(participant, `status.${status}`),
      onPress:
        next === null ? undefined : () => void sheet.onChangeParticipantStatus(participant, status, next),
    };
  };
  const removeNote = isConfirm && participant.isHost ? i18n.s('common:remove') : undefined;
  return (
    <View style={styles.tiles}>
      <Tile
        {...stateOf(Hold)}
        icon="ico-hold"
        color={Colors.RED}
        label={i18n.s(isHold ? 'meets:hold' : 'MeetParticipantRolesActionSheet:mark_hold')}
      />
      {!isGolf && (
        <Tile
          {...stateOf(Waitlist)}
          icon="ico-timer"
          color={Colors.YELLOW}
          label={i18n.s(`MeetParticipantRolesActionSheet:${isWaitlist ? 'waitlist' : 'put_in_waitlist'}`, {
            num,
          })}
        />
      )}
      <Tile
        {...stateOf(Approved)}
        icon="ico-checkmark"
        color={Colors.GREEN}
        label={i18n.s(isConfirm ? 'meets:confirmed_play' : 'MeetParticipantRolesActionSheet:confirm')}
        note={isSlotFull ? i18n.s('MeetParticipantRolesActionSheet:tee_time_full') : removeNote}
      />
    </View>
  );
});

interface TileProps {
  icon: IconName;
  label: string;
  note?: string;
  /** The fill of the current status. */
  color: string;
  isCurrent: boolean;
  isBusy: boolean;
  onPress?: () => void;
}

function Tile({ icon, label, note, color, isCurrent, isBusy, onPress }: TileProps) {
  const ink = isCurrent ? textColorOn(color) : onPress ? Colors.BLACK : Colors.GRAY;
  return (
    <Touchable
      disabled={!onPress}
      aria-busy={isBusy}
      onPress={onPress}
      style={[styles.tile, isCurrent && { backgroundColor: color }]}
    >
      {isBusy ? <LoadingMark size={17} isBlue /> : <SvgIcon name={icon} size={17} color={ink} />}
      <Text size={12} weight={700} align="center" color={ink}>
        {label}
      </Text>
      {note && (
        <Text type="badge" align="center" style={styles.note}>
          {note}
        </Text>
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  tiles: {
    flexDirection: 'row',
    gap: scale(8),
    paddingVertical: verticalScale(10),
    paddingHorizontal: scale(16),
    borderBottomWidth: 1,
    borderColor: Colors.WHITEGRAY,
  },
  tile: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: scale(2),
    minHeight: scale(62),
    padding: scale(6),
    borderRadius: scale(12),
    backgroundColor: Colors.LIGHTBLUE,
  },
  note: { paddingHorizontal: scale(6), borderRadius: scale(6), backgroundColor: Colors.LIGHTRED },
});
