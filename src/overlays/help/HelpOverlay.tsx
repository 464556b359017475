/*
 * Renders the help menu as one scrolling page: the mission statement with a link to the charter,
 * then a row for each entry of a constant table. Every press posts a URI to the navigation
 * service, so the menu imports none of the pages it opens. The page keeps no state of its own; the
 * stores and the close callback come from the base class.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { BaseOverlay } from '~/components/base';
import { LinkButton, MenuRow, OverlayLargeHeader, Text } from '~/components/ui';

/**
 * Rows appear in this order. `page` serves both as the React key, so it must be unique, and as the
 * last segment of the posted URI: the entry with 'FAQ' opens '/overlays/help/FAQ'. `as const`
 * keeps the literal types of the icon names and translation keys instead of widening them to
 * string.
 */
const OPTIONS = [
  { icon: 'ico-store', label: 'communityPartners:community_partners', page: 'community-partners' },
  { icon: 'ico-envelope', label: 'common:send_feedback', page: 'send-feedback' },
  { icon: 'ico-people', label: 'help:community_standards', page: 'community-standards' },
  { icon: 'ico-question-mark-circle', label: 'help:faqs', page: 'FAQ' },
  { icon: 'ico-feed', label: 'help:terms_of_service', page: 'terms-of-service' },
  { icon: 'ico-lock', label: 'help:privacy_policy', page: 'privacy-policy' },
  { icon: 'ico-debug', label: 'help:debug', page: 'debug' },
] as const;

/** The help menu, below the mission statement. */
export default class HelpOverlay extends BaseOverlay {
  override template() {
    const { navigation } = this.stores.services;
    return (
      <View style={styles.page}>
        <OverlayLargeHeader title={i18n.s('common:help')} showBackButton borderLess onClose={this.close} />
        <ScrollView>
          <View style={styles.mission}>
            <Text size={16} weight={500} color={Colors.DARKGRAY}>
              {i18n.s('zumaro:mission')}
            </Text>
            <LinkButton
              size={15}
              label={i18n.s('common:our_charter')}
              role="link"
              style={styles.charter}
              onPress={() => navigation.post('/overlays/zumaro-www', { path: '/charter' })}
            />
          </View>
          {OPTIONS.map(({ icon, label, page }) => (
            <MenuRow
              key={page}
              icon={icon}
              iconColor={Colors.BLUE}
              label={i18n.s(label)}
              onPress={() => navigation.post(`/overlays/help/${page}`)}
            />
          ))}
        </ScrollView>
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  mission: { paddingTop: verticalScale(8), paddingHorizontal: scale(16) },
  charter: { alignSelf: 'flex-start' },
});
