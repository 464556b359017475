/*
 * Shows the announcements of the displayed types in a full-page carousel, with either dots or a
 * counter for the position. The template filters the announcements state on each render, and the
 * number left decides which indicator appears. The carousel reports its position through
 * onIndexChange into activeSlide, which the counter reads. The close icon and the dismiss button
 * share one handler, so both ways out also delete the announcements.
 */
import { DISPLAYED_ANNOUNCEMENTS } from 'contract';
import { observable } from 'mobx';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import {
  Carousel,
  Colors,
  IconButton,
  scale,
  Text,
  TopSpace,
  Touchable,
  TransitionConfig,
  TransitionTypes,
  window,
} from '~/components/ui';

/** With more slides a counter replaces the dots. */
const MAX_DOTS = 10;

/** A carousel of the announcements whose type is in `DISPLAYED_ANNOUNCEMENTS`. */
export default class AnnouncementsOverlay extends BaseOverlay {
  override statusBarColor = Colors.YELLOW;
  override transitionIn = new TransitionConfig(TransitionTypes.FADE_IN);
  override transitionOut = new TransitionConfig(TransitionTypes.FADE_OUT);
  /**
   * Counts from zero, so the counter adds one: index 0 of 12 slides reads "1/12".
   */
  @observable private accessor activeSlide = 0;

  /** Deletes every announcement, including those that are shown elsewhere. */
  private readonly onDeleteAnnouncements = async () => {
    // The overlay closes before the deletion starts, so the carousel does not lose its slides
    // while it is still on screen.
    await this.close();
    await this.stores.services.announcements.deleteAnnouncements();
  };

  /** No type is displayed here at present. One that joins the list needs its slide here. */
  private readonly renderAnnouncement = () => <View style={styles.slide} />;

  override template() {
    // Only this view is narrowed by type. The announcements state itself is left as it is.
    const announcements = this.stores.states.announcements.announcements.filter(({ type }) =>
      DISPLAYED_ANNOUNCEMENTS.includes(type),
    );
    // Ten slides still have dots, and eleven switch to the counter. An empty list counts as having
    // dots, so "1/0" cannot appear.
    const hasDots = announcements.length <= MAX_DOTS;
    return (
      <View style={styles.page}>
        <TopSpace />
        <IconButton
          icon="ico-cancel"
          color={Colors.DARKGRAY}
          label={i18n.s('common:close')}
          style={styles.close}
          onPress={this.onDeleteAnnouncements}
        />
        <Carousel
          items={announcements}
          keyOf={({ id }) => id}
          renderItem={this.renderAnnouncement}
          hasDots={hasDots}
          style={styles.slide}
          onIndexChange={(index) => (this.activeSlide = index)}
        />
        {!hasDots && (
          <Text size={16} align="center">{`${this.activeSlide + 1}/${announcements.length}`}</Text>
        )}
        <Touchable style={styles.dismiss} onPress={this.onDeleteAnnouncements}>
          <Text size={14} weight={700} uppercase>
            {i18n.s('common:dismiss')}
          </Text>
        </Touchable>
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'rgba(254, 188, 23, 0.7)' },
  close: { alignSelf: 'flex-end', marginRight: scale(6) },
  slide: { height: window.height / 2 },
  dismiss: {
    marginTop: 'auto',
    marginBottom: scale(32),
    alignSelf: 'center',
    justifyContent: 'center',
    minHeight: 44,
    paddingHorizontal: scale(24),
  },
});
