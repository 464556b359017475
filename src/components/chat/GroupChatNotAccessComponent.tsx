/*
 * Looks up the user's status in the club and turns it into one line of text below a picture. As an
 * observer it renders again when an observable status changes, for example when a request becomes
 * an invitation.
 */
import { GroupUserStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, Image, Images, scale, Text, verticalScale, window } from '~/components/ui';
import stores from '~/stores';

/**
 * Matches the padding of `scale(20)` on both sides. Both sizes are computed once, when the module
 * loads.
 */
const WIDTH = window.width - scale(40);
const HEIGHT = (WIDTH * 514) / 750;

/**
 * Any status other than invited or requested gets the visitor title, as does a club that is not
 * cached.
 */
function titleFor(status: GroupUserStatus | null | undefined): string {
  if (status === GroupUserStatus.Invited) return i18n.s('GroupChatNotAccessComponent:invited_title');
  if (status === GroupUserStatus.Request) return i18n.s('GroupChatNotAccessComponent:requested_title');
  return i18n.s('GroupChatNotAccessComponent:visitor_title');
}

/** Replaces a club's chat for non-members. */
export const GroupChatNotAccessComponent = observer(({ groupId }: { groupId: number | string }) => {
  // The id may come as a string, so '42' is looked up as 42.
  const status = stores.states.groups.getByGroupId(Number(groupId))?.userStatus;
  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      <Image source={Images.selectCommunity()} resizeMode="contain" loadingDisabled style={styles.picture} />
      <Text type="body" align="center" color={Colors.DARKGRAY}>
        {titleFor(status)}
      </Text>
    </ScrollView>
  );
});

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  content: { alignItems: 'center', gap: verticalScale(18), padding: scale(20) },
  picture: { width: WIDTH, height: HEIGHT },
});
