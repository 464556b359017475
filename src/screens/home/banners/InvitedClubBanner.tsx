/*
 * Lets the user accept or decline an invitation from the home tab. Both replies go through the
 * model's `answer`, which marks the club as being answered. This banner reads that mark and shows
 * a loader in place of the buttons, and if the request fails the mark goes and the buttons return.
 */
import { GroupUserStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { GroupAvatar } from '~/components/clubs/GroupAvatar';
import { Button, Image, Images, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { HomeModel } from '../HomeModel';
import { BannerActions, BannerCard, BannerLink } from '~/components/banners/BannerCard';

/** A club invitation. It disappears once the reply succeeds, and stays if the request fails. */
export const InvitedClubBanner = observer(({ model, groupId }: { model: HomeModel; groupId: number }) => {
  const { services, states } = stores;
  const group = states.groups.getByGroupId(groupId);
  // The banner holds only an id, so it renders nothing when the store has no such club.
  if (!group) return null;
  const { name, refCode } = group;
  const tellJoined = () => services.app.ui.indicate(i18n.s('groups:joined', { club_name: name }));
  // The request is wrapped in a function, so that `answer` can refuse a second reply before
  // anything is sent. Joining goes by the club's `refCode`, not its id.
  const onAccept = () => model.answer(groupId, () => services.groups.join({ refCode }, {}, tellJoined));
  // Declining sets the user's own status in the club to Denied, so it needs a known `userId`.
  const onDecline = () =>
    model.answer(groupId, () =>
      services.groups.groupUser.changeGroupUserStatus(groupId, states.user.userId!, GroupUserStatus.Denied),
    );
  return (
    <BannerCard>
      <Touchable style={styles.club} onPress={() => services.navigation.post(`/overlays/clubs/${groupId}`)}>
        <View style={styles.words}>
          <Text type="note">{i18n.s('groups:youInvited')}</Text>
          <Text type="item" numberOfLines={2}>
            {name}
          </Text>
        </View>
        <GroupAvatar imageUrl={group.imageUrl} sportId={group.sportId} size="lg" />
      </Touchable>
      <BannerActions>
        {model.answering.includes(groupId) ? (
          <Image source={Images.loaderBlue()} loadingDisabled style={styles.loader} />
        ) : (
          <>
            <Button size="xs" label={i18n.s('common:accept')} onPress={onAccept} />
            <BannerLink label={i18n.s('common:decline')} color={Colors.RED} onPress={onDecline} />
          </>
        )}
      </BannerActions>
    </BannerCard>
  );
});

const styles = StyleSheet.create({
  club: { flexDirection: 'row', alignItems: 'flex-start', gap: scale(12) },
  words: { flex: 1 },
  loader: { width: scale(30), height: scale(30) },
});
