/*
 * Shows the path or URL from its route data in SitePage, below a header whose back button closes
 * the overlay. SitePage adds the website's address and language to a path, and leaves a value that
 * starts with 'http' as it is.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { Header } from '~/components/ui';
import { SitePage } from './SitePage';

interface RouteData {
  path: string;
  title?: string;
}

/** An in-app browser for a path on our website or an external URL. */
export default class WWWBrowserOverlay extends BaseOverlay<RouteData> {
  override template() {
    // Without a title the header gets none, and the web view is named after the charter, which the
    // help menu opens with a path alone.
    const { path, title } = this.route.data;
    return (
      <View style={styles.page}>
        <Header
          title={title}
          left={{ icon: 'ico-long-left-arrow', label: i18n.s('kit:back'), onPress: this.close }}
        />
        <SitePage path={path} title={title ?? i18n.s('common:our_charter')} />
      </View>
    );
  }
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: Colors.WHITE } });
