/*
 * Fetches a text and its title by content key and shows them as a scrollable page. The init method
 * starts the one loader that serves both parts: the header reads the title straight from its
 * value, and LoaderPane shows the skeleton or the text. If loading succeeds but there is no text
 * under the key, a not-found picture takes its place.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { BaseOverlay } from '~/components/base';
import { FormattedTextView } from '~/components/content/FormattedTextView';
import { LoaderPane } from '~/components/loading';
import { Bone, Colors, EmptyState, Images, OverlayHeader, scale, Skeleton } from '~/components/ui';

/** An explanatory page whose title and text come from the server, by content key. */
export default class CMSContentOverlay extends BaseOverlay<{ key: string }> {
  private readonly contentKey = this.route.data.key;
  /**
   * The title is stored under a key derived from the text's key, so "about" goes with
   * "about.title". It must stay below contentKey, because field initialisers run from top to
   * bottom.
   */
  private readonly titleKey = `${this.contentKey}.title`;

  private readonly texts = new Loader({
    load: () => this.stores.services.cms.getContent([this.contentKey, this.titleKey]),
  });

  override async init() {
    await this.texts.load();
  }

  override template() {
    const skeleton = (
      <Skeleton style={styles.content}>
        <Bone width={240} height={14} />
        <Bone width={120} height={10} />
        <Bone width={80} height={10} />
      </Skeleton>
    );
    // The header sits outside LoaderPane, so the back button is there during loading too. Until a
    // value arrives, the title is undefined.
    return (
      <View style={styles.page}>
        <OverlayHeader
          title={this.texts.value?.[this.titleKey]}
          showBackButton
          bottomBorder
          onBack={this.close}
        />
        <LoaderPane loader={this.texts} skeleton={skeleton}>
          {({ [this.contentKey]: content }) =>
            content ? (
              <ScrollView tabIndex={0} contentContainerStyle={styles.content}>
                <FormattedTextView value={content} />
              </ScrollView>
            ) : (
              <View style={styles.missing}>
                <EmptyState picture={Images._404()} title={i18n.s('UnavailablePageSharedComponent:title')} />
              </View>
            )
          }
        </LoaderPane>
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  missing: { flex: 1, justifyContent: 'center' },
  content: { gap: scale(10), padding: scale(16), paddingBottom: scale(48) },
});
