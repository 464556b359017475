import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { safeBottomSpace, scale, verticalScale, window } from '~/common/scaling';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { BaseComponent } from '~/components/base';
import { Transition } from '~/components/base/Transition';
import { GroupAvatar } from '~/components/clubs/GroupAvatar';
import { Button, Image, Images, Sticker, Text } from '~/components/ui';
import { PageAnnouncement } from '~/components/ui/text/announce';
import type { Group } from '~/stores/groups';
import { NavigationPushTypes } from '~/stores/navigation';

const fadeIn = new TransitionConfig(TransitionTypes.FADE_IN, 400);

/** The club that the user joined, or asked to join, by its code. */
export class ClubCodeSuccess extends BaseComponent<{ group: Group }> {
  private readonly onContinue = () => {
    const uri = `/overlays/clubs/${this.props.group.id}`;
    return this.stores.services.navigation.post(uri, null, undefined, NavigationPushTypes.REPLACE_TO_ROOT);
  };

  override template({ group }: { group: Group }) {
    const isIn = group.isUserInGroup;
    const title = isIn ? 'groups:joined.success.title' : 'groups:request_join.success.title';
    return (
      <Transition enter={fadeIn} style={styles.page}>
        <View style={styles.band}>
          <Image
            source={Images.flairTop()}
            loadingDisabled
            resizeMode="contain"
            containStyles={styles.flair}
          />
        </View>
        <View style={styles.content}>
          <PageAnnouncement title={i18n.s(title, { name: group.name })} />
          <GroupAvatar imageUrl={group.imageUrl} sportId={group.sportId} size="xl" style={styles.avatar} />
          <Text type="screenTitle" align="center" role="heading">
            {i18n.s(title, { name: group.name })}
          </Text>
          {!isIn && (
            <Text type="body" align="center" color={Colors.DARKGRAY}>
              {i18n.s('groups:request_join.success.body')}
            </Text>
          )}
          <Sticker sticker={isIn ? 'lfg' : 'hello'} style={styles.sticker} />
        </View>
        <Button
          label={i18n.s('common:lets_go')}
          fullWidth={false}
          onPress={this.onContinue}
          style={styles.go}
        />
      </Transition>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  band: { height: window.height / 4, alignItems: 'center', backgroundColor: Colors.YELLOW },
  flair: { width: '62%', height: verticalScale(70) },
  content: { flex: 1, alignItems: 'center', paddingHorizontal: scale(24) },
  avatar: {
    marginTop: -scale(48),
    marginBottom: verticalScale(16),
    borderWidth: scale(4),
    borderColor: Colors.WHITE,
  },
  sticker: { flexShrink: 1, width: scale(175), height: scale(175), marginTop: verticalScale(24) },
  go: { marginHorizontal: scale(20), marginBottom: safeBottomSpace + verticalScale(4) },
});
