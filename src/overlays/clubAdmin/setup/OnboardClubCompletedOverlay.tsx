/*
 * Congratulates the founder once the club is set up, showing the club's avatar and name under a
 * decorative picture. The single button opens the club's page, and nothing is saved here.
 */
import { Image, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { GroupAvatar } from '~/components/clubs/GroupAvatar';
import { Button, Colors, Footer, Images, scale, Text } from '~/components/ui';
import type { Group } from '~/stores/groups';
import { NavigationPushTypes } from '~/stores/navigation';
import { ClubAdminOverlay } from '../ClubAdminOverlay';

/** The last step of the setup. The club's home replaces all the steps. */
export default class OnboardClubCompletedOverlay extends ClubAdminOverlay {
  /**
   * REPLACE_TO_ROOT is what keeps the finished steps from lying beneath the club's page, where
   * going back would lead into the setup again.
   */
  private readonly openClub = () =>
    this.stores.services.navigation.post(
      `/overlays/clubs/${this.groupId}`,
      null,
      undefined,
      NavigationPushTypes.REPLACE_TO_ROOT,
    );

  /**
   * Uses its own layout instead of SetupStep, since there is no question to answer and no arrow to
   * show.
   */
  protected override renderClub({ name, imageUrl, sportId }: Group) {
    return (
      <View style={styles.page}>
        <Image aria-hidden source={Images.flairTop()} resizeMode="cover" style={styles.confetti} />
        <View style={styles.content}>
          <GroupAvatar size="2xl" imageUrl={imageUrl} sportId={sportId} style={styles.avatar} />
          <Text type="largeTitle" role="heading" align="center">
            {i18n.s('OnboardGroup:completed.title', { club_name: name })}
          </Text>
          <Text type="body" color={Colors.DARKGRAY} align="center">
            {i18n.s('OnboardGroup:completed.subtitle')}
          </Text>
        </View>
        <Footer style={styles.footer}>
          <Button label={i18n.s('groups:check_it')} onPress={this.openClub} />
        </Footer>
      </View>
    );
  }
}

/**
 * The confetti is positioned absolutely and takes no room, so the content centres itself in all
 * the space above the footer. It is also rendered first, which keeps it behind the avatar and the
 * texts.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  confetti: { position: 'absolute', width: '100%', height: scale(120) },
  content: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: scale(8), padding: scale(32) },
  avatar: { marginBottom: scale(16) },
  footer: { boxShadow: 'none' },
});
