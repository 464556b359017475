/*
 * Renders a page of the website below a translated header. A subclass supplies only a translation
 * key and a path, and SitePage turns the path into a URL.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { OverlayLargeHeader } from '~/components/ui';
import { SitePage } from './SitePage';

/** A page of the website below a header of the app. */
export abstract class SiteOverlay<Data extends object = object> extends BaseOverlay<Data> {
  /**
   * Subclasses set these as fields, which exist only after the base constructor has run, so read
   * them from the template and not from a constructor.
   */
  protected abstract readonly titleKey: string;
  protected abstract readonly path: string;
  /**
   * An override returns bare pairs such as 'a=1', because SitePage puts the '&' before them.
   */
  protected get query(): string | undefined {
    return undefined;
  }

  override template() {
    const title = i18n.s(this.titleKey);
    return (
      <View style={styles.page}>
        <OverlayLargeHeader title={title} showBackButton onClose={this.close} />
        <SitePage path={this.path} query={this.query} title={title} />
      </View>
    );
  }
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: Colors.WHITE } });
