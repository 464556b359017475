/*
 * Shows a bottom sheet with three cards, for a meet, a competition and a club. Each card's handler
 * passes a path to one shared step, which starts closing the sheet and posts the path to the
 * navigation service. The sheet's own close request and a tap above the cards end in the same
 * close call, but without any navigation.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { BaseOverlay } from '~/components/base';
import { createCompetitionUri, createMeetUri } from '~/components/create/createUris';
import { BottomSheetUI } from '~/components/ui/sheets';
import { CreateOption } from './CreateOption';

/** The "create" menu. Each option's first page depends on the user's existing sports and clubs. */
export default class CreateOptionsOverlay extends BaseOverlay {
  override transitionIn = new TransitionConfig(TransitionTypes.FADE_IN);
  override transitionOut = new TransitionConfig(TransitionTypes.FADE_OUT);

  /** The menu fades out while the next page opens. */
  private go(uri: string): void {
    // Neither promise is awaited, so the post follows in the same tick as the start of the close.
    // Awaiting the close would hold the next page back until the menu has gone.
    void this.close();
    void this.stores.services.navigation.post(uri);
  }

  /**
   * The path is worked out on each press, not once when the overlay is created, so it follows
   * whatever the helper reads at that moment.
   */
  private readonly onCreateMeet = () => this.go(createMeetUri());
  private readonly onCreateCompetition = () => this.go(createCompetitionUri());

  /**
   * This path is fixed, unlike the two above: the club card leads to a tutorial page, not to a
   * creation page from `createUris`.
   */
  private readonly onCreateClub = () => this.go('/overlays/help/tutorials/manage-club');

  override template() {
    return (
      <BottomSheetUI
        snapPoints={[this.stores.states.ads.thirdParty.hasTopBanner ? '80%' : '70%']}
        contentContainerStyle={styles.sheet}
        bare
        onClose={this.close}
      >
        {/* The sheet is taller than its cards, so a tap above them closes it, like a tap on the backdrop. */}
        <Pressable aria-hidden tabIndex={-1} style={styles.above} onPress={this.close} />
        <View style={styles.cards}>
          <CreateOption
            label={i18n.s('common:create_meet')}
            description={i18n.s('common:create_meet.description')}
            icon="ico-calendar"
            color={Colors.MEDIUMTEAL}
            court="circle"
            onPress={this.onCreateMeet}
          />
          <CreateOption
            label={i18n.s('common:create_competition')}
            description={i18n.s('common:create_competition.description')}
            icon="ico-trophy"
            color={Colors.MEDIUMRED}
            court="bracket"
            onPress={this.onCreateCompetition}
          />
          <CreateOption
            label={i18n.s('common:create_group')}
            description={i18n.s('common:create_group.description')}
            icon="ico-home"
            color={Colors.MEDIUMYELLOW}
            court="rings"
            onPress={this.onCreateClub}
          />
        </View>
      </BottomSheetUI>
    );
  }
}

/**
 * `above` takes all the height that the cards leave free. With the sheet transparent, that area
 * looks like the backdrop.
 */
const styles = StyleSheet.create({
  sheet: { backgroundColor: Colors.TRANSPARENT },
  above: { flex: 1 },
  cards: {
    gap: verticalScale(10),
    paddingHorizontal: scale(16),
    paddingBottom: verticalScale(32),
  },
});
