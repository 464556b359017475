import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { displayName, isLinked, playerOf } from '~/components/participants';
import { Button, IconButton, SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import { ParticipantPicture } from '../ParticipantPicture';
import { broughtByText, duprText, join, levelText } from '../list/cardText';
import type { ContentProps } from './ParticipantSheet';
import { sheetContents } from './sheetRules';

/** Who the sheet is about, with the buttons to edit and remove them, and for hosts their earlier no-shows. */
export const RolesActionSheetHeaderComponent = observer(({ sheet, participant }: ContentProps) => {
  const { tab } = sheet;
  const { meet, actions } = tab;
  const can = sheetContents(meet, participant, tab.now);
  const name = displayName(meet, participant);
  const note = join([
    participant.isMaybe && i18n.s('common:maybe'),
    participant.isDeclined && i18n.s('common:cantGo'),
    broughtByText(participant),
    levelText(tab.sport, participant),
    duprText(tab, participant),
  ]);
  const noShows = (tab.isHost && playerOf(participant)?.counts?.noShows) || 0;
  const leaveFor = (uri: string) => {
    sheet.close();
    void stores.services.navigation.post(uri);
  };
  const profile = `/overlays/players/${participant.referenceId}`;
  return (
    <View style={styles.header}>
      <View style={styles.row}>
        <Touchable
          disabled={!isLinked(participant)}
          onPress={() => leaveFor(profile)}
          style={[styles.row, styles.grows]}
        >
          <ParticipantPicture
            participant={participant}
            startDateTime={meet.startDateTime}
            size={50}
            markNoShow
          />
          <View style={styles.grows}>
            <Text type="section" numberOfLines={2}>
              {name}
            </Text>
            {note !== '' && <Text type="note">{note}</Text>}
          </View>
        </Touchable>
        {can.edit && (
          <IconButton
            icon="ico-pen"
            color={Colors.BLUE}
            label={i18n.s('common:edit')}
            onPress={() => sheet.onOpenSubOptions('details')}
          />
        )}
        {can.remove &&
          (participant.isInvited ? (
            <Button
              type="pale-red-bg"
              size="xs"
              label={i18n.s('MeetDetailParticipantsComponent:cancelInvitation')}
              onPress={() => actions.onDeleteUser(participant)}
            />
          ) : (
            <Button
              type="pale-red-bg"
              size="xs"
              label={i18n.s(participant.isRequested && tab.isHost ? 'common:decline' : 'common:remove')}
              onPress={() => actions.onOpenDeleteUserAlert(participant)}
            />
          ))}
      </View>
      {noShows > 0 && (
        <Touchable
          onPress={() => leaveFor(`${profile}/no-show-history`)}
          style={[styles.row, styles.noShows]}
        >
          <SvgIcon name="ico-cancelled" size={16} color={Colors.RED} />
          <Text size={13} style={styles.grows}>
            {i18n.s('activity:no_show.history')}: {noShows}
          </Text>
          <SvgIcon name="ico-arrow-right" size={14} color={Colors.DARKGRAY} />
        </Touchable>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  header: { gap: verticalScale(10), padding: scale(16), borderBottomWidth: 1, borderColor: Colors.WHITEGRAY },
  row: { flexDirection: 'row', alignItems: 'center', gap: scale(10) },
  grows: { flex: 1 },
  noShows: {
    minHeight: scale(38),
    paddingHorizontal: scale(12),
    borderWidth: 1,
    borderRadius: scale(8),
    borderColor: Colors.RED,
  },
});
