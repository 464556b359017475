/*
 * Presents a fixed, translated description with one link below it. The link posts the feedback
 * route with promote_brand as its last segment, and the page itself loads nothing and keeps no
 * state.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { BaseOverlay } from '~/components/base';
import { LinkButton, OverlayLargeHeader, Text } from '~/components/ui';

/** Explains the partner programme and links to the form for advertisers. */
export default class CommunityPartnersOverlay extends BaseOverlay {
  override template() {
    const { navigation } = this.stores.services;
    return (
      <View style={styles.page}>
        <OverlayLargeHeader
          title={i18n.s('communityPartners:community_partners')}
          showBackButton
          borderLess
          onClose={this.close}
        />
        <View style={styles.content}>
          <Text type="body" color={Colors.DARKGRAY}>
            {i18n.s('communityPartners:description')}
          </Text>
          <LinkButton
            size={15}
            label={i18n.s('communityPartners:cta')}
            role="link"
            onPress={() => navigation.post('/overlays/help/send-feedback/promote_brand')}
          />
        </View>
      </View>
    );
  }
}

/**
 * Aligning to the start keeps the link as wide as its label. The default would stretch it across
 * the page.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  content: { alignItems: 'flex-start', padding: scale(16) },
});
