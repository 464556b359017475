/*
 * Presents a guide in tabs: an intro, then a page for each entry of PAGES. PageTabs holds the
 * active tab, and the frame gets `renderPage` as its child to turn a tab's key into content. The
 * route data steers the footer: a `meetId` changes its text and its target, and `isInForm` removes
 * it.
 */
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { safeBottomSpace } from '~/common/scaling';
import { BaseOverlay } from '~/components/base';
import { TutorialFrame, TutorialIntro, TutorialPage } from '~/components/help';
import { PageTabs } from '~/components/tabs';
import { Colors, Images, LinkButton, scale, Text, verticalScale } from '~/components/ui';
import { PAGES } from './pages';

/**
 * A new entry in PAGES becomes a tab by itself, but it also needs the translations for its key and
 * for its key with '_note'.
 */
type Tab = 'intro' | keyof typeof PAGES;

interface RouteData {
  /** A listing, which the guide offers to convert. */
  meetId?: string;
  /** Opened from the form of a meet. A second form would close it. */
  isInForm?: boolean;
}

/** Shows what a host can do with a meet. */
export default class TutorialManageMeetOverlay extends BaseOverlay<RouteData> {
  private readonly tabs = new PageTabs<Tab>(this, {
    // Object.keys returns string keys in the order they were written, so the tabs follow the order
    // of PAGES. It is typed as string[], hence the cast.
    keys: () => ['intro', ...(Object.keys(PAGES) as Tab[])],
    title: (key) => i18n.s(`TutorialManageMeetOverlay:${key}`),
  });

  /**
   * The first match wins. A listing goes to the conversion form, a user with at least one sport
   * goes to the form for a new meet, and a user without a sport first gets the popup that leads to
   * the sports picker.
   */
  private readonly onFooterLink = (): Promise<unknown> => {
    const { services, states } = this.stores;
    const { meetId } = this.route.data;
    if (meetId) return services.navigation.post(`/overlays/help/send-feedback/convert_listing/${meetId}`);
    if (states.user.sportIds.length) return services.navigation.post('/overlays/create-meet');
    return services.navigation.post('/overlays/help/popups/add-sport-warning/meet');
  };

  /**
   * An arrow function, so that `this` still holds when the frame calls it.
   */
  private readonly renderPage = (key: Tab) => {
    const note = i18n.s(`TutorialManageMeetOverlay:${key}_note`);
    if (key === 'intro')
      return (
        <TutorialIntro
          picture={Images.intro()}
          note={note}
          hint={i18n.s('TutorialManageMeetOverlay:swipe_to_learn_why')}
          onNext={() => this.tabs.select('rsvp')}
        />
      );
    // `layout` keeps the width, the height and, where the entry has one, the backdrop. Pictures
    // are functions, so only the chosen language's is called; any locale but 'vi', including an
    // unset one, gets the English picture.
    const { en, vi, ...layout } = PAGES[key];
    return (
      <TutorialPage note={note} picture={this.stores.states.user.locale === 'vi' ? vi() : en()} {...layout} />
    );
  };

  override template() {
    const [text, link] = this.route.data.meetId
      ? [i18n.s('TutorialManageMeetOverlay:footer_text'), i18n.s('TutorialManageMeetOverlay:footer_link')]
      : [i18n.s('common:get_started'), i18n.s('TutorialManageMeetOverlay:footer_first_meet_link')];
    // On the intro and inside a form this is false instead of an element, so the frame shows no
    // footer there.
    const footer = this.tabs.active !== 'intro' && !this.route.data.isInForm && (
      <View style={styles.footer}>
        <Text size={13}>{text}</Text>
        <LinkButton label={link} onPress={this.onFooterLink} />
      </View>
    );
    return (
      <TutorialFrame
        title={i18n.s('TutorialManageMeetOverlay:title')}
        tabs={this.tabs}
        footer={footer}
        onBack={this.close}
      >
        {this.renderPage}
      </TutorialFrame>
    );
  }
}

const styles = StyleSheet.create({
  footer: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: scale(5),
    paddingTop: verticalScale(6),
    paddingBottom: safeBottomSpace + verticalScale(6),
    backgroundColor: Colors.PALEYELLOW,
  },
});
