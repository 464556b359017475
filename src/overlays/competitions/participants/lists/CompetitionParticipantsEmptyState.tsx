import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Button, Colors, Image, Images, scale, Text, verticalScale } from '~/components/ui';
import stores from '~/stores';
import type { Competition } from '~/stores/competitions';
import { openJoinOverlay } from '../../detail/joining';
import { createTeam, inviteFriends } from '../adding';
import { contactAdmins, emptyView } from './emptyView';
import type { ListKey } from './rows';

interface Props {
  competition: Competition;
  list: ListKey;
}

export const CompetitionParticipantsEmptyState = observer(({ competition, list }: Props) => {
  // The app's clock is observable, so the text changes when registration opens.
  const now = stores.states.app.now;
  const view = emptyView(competition, list, now);
  if (!view) return null;
  const { buttons, picture, text } = view;
  return (
    <View style={styles.box}>
      {picture && (
        <View style={styles.disc}>
          <Image
            source={Images[picture]()}
            resizeMode="contain"
            loadingDisabled
            containStyles={styles.picture}
          />
        </View>
      )}
      {text ? (
        <Text type="item" align="center">
          {text}
        </Text>
      ) : (
        <Text type="body" align="center" style={styles.ineligible}>
          {i18n.s('CompetitionDetailParticipantsComponent:ineligible_user_note_before')}
          <Text
            role="link"
            size={14}
            weight={700}
            color={Colors.BLUE}
            onPress={() => contactAdmins(competition)}
          >
            {i18n.s('CompetitionDetailParticipantsComponent:ineligible_user_note_mid')}
          </Text>
          {i18n.s('CompetitionDetailParticipantsComponent:ineligible_user_note_after')}
        </Text>
      )}
      {buttons === 'invite' && (
        <Button size="sm" label={i18n.s('common:invite')} onPress={() => inviteFriends(competition)} />
      )}
      {buttons === 'findOrCreateTeam' && (
        <View style={styles.buttons}>
          <Button
            size="sm"
            type="blue-stroke"
            label={i18n.s('CompetitionDetailParticipantsComponent:find_a_team')}
            onPress={() => openJoinOverlay(competition)}
            style={styles.half}
          />
          <Button
            size="sm"
            label={i18n.s('CompetitionDetailOverlay:create_a_team')}
            onPress={() => createTeam(competition)}
            style={styles.half}
          />
        </View>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  box: { alignItems: 'center', gap: scale(14), paddingHorizontal: scale(24), paddingTop: verticalScale(56) },
  disc: { padding: scale(20), borderRadius: scale(70), backgroundColor: Colors.WHITE },
  picture: { width: scale(92), height: scale(92) },
  ineligible: { padding: scale(16), borderRadius: scale(16), backgroundColor: Colors.LIGHTRED },
  buttons: { alignSelf: 'stretch', flexDirection: 'row', gap: scale(10) },
  half: { flex: 1, paddingHorizontal: scale(6) },
});
