import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { openDuprClub } from '~/components/clubs/openDuprClub';
import { LinkButton, scale, Text } from '~/components/ui';
import stores from '~/stores';
import type { ActivityManagerModel } from './ActivityManagerModel';

/** Names the DUPR club that the results are filed under: the activity's own, or else ours. */
export const ClubNote = observer(({ model: { duprClubId, group } }: { model: ActivityManagerModel }) => {
  const clubId = duprClubId || stores.states.app.duprClubId;
  const onSeeDuprClub = () => openDuprClub(clubId);
  return (
    <View style={styles.note}>
      <Text type="note">
        {i18n.s(duprClubId ? 'dupr:club_virtual_club.note' : 'dupr:zumaro_virtual_club.note', {
          name: group?.name ?? '',
        })}
      </Text>
      {clubId ? (
        <LinkButton
          label={i18n.s('dupr:see_dupr_club')}
          size={12}
          onPress={onSeeDuprClub}
          style={styles.link}
        />
      ) : null}
    </View>
  );
});

const styles = StyleSheet.create({
  note: { paddingHorizontal: scale(16), paddingTop: scale(8) },
  link: { alignSelf: 'flex-start', minHeight: scale(28), paddingHorizontal: 0 },
});
