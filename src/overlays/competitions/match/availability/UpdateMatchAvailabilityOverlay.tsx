/*
 * Lets the user change their own answer in a popup that fades in over the current page. The match
 * is looked up in the stores by the route's ids, and its status selects the panel's text and
 * colours. The buttons offer the other answers, and a successful save closes the popup in the same
 * way as dismissing it.
 */
import { CompetitionMatchParticipantStatus as Status } from 'contract';
import { observable } from 'mobx';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { BottomPopup, Colors, scale, Text, TransitionConfig, TransitionTypes } from '~/components/ui';
import { findMatch, type MatchRouteData } from '../CompetitionMatchDetailModel';
import { AvailabilityButtons } from './AvailabilityButtons';

/**
 * The Record type demands a panel for every status, so a new one cannot be forgotten. Where color
 * is missing, Text gets undefined.
 */
const PANELS: Record<Status, { text: string; background: string; color?: string }> = {
  [Status.Available]: { text: 'matches:confirmed_for_match', background: Colors.PALEGREEN },
  [Status.Maybe]: { text: 'matches:maybe_for_match', background: Colors.PALEYELLOW },
  [Status.Unavailable]: { text: 'matches:not_available_for_match', background: '#FFEEE9', color: Colors.RED },
  [Status.Unknown]: { text: 'matches:extend_match_title', background: Colors.PALEYELLOW },
};

/** Changes the user's own availability for a match. */
export default class UpdateMatchAvailabilityOverlay extends BaseOverlay<
  MatchRouteData & { matchParticipantId: string }
> {
  override transitionIn = new TransitionConfig(TransitionTypes.FADE_IN);
  override transitionOut = new TransitionConfig(TransitionTypes.FADE_OUT, 100);
  @observable private accessor isVisible = true;

  /**
   * Hides the popup first and then closes the overlay. As an arrow function it can be passed
   * directly as onClose and onSaved.
   */
  private readonly onClose = () => {
    this.isVisible = false;
    void this.close();
  };

  override template() {
    const match = findMatch(this.route.data);
    // A missing match or entry counts as Unknown. Unknown is not among the ANSWERS, so
    // hidesCurrent removes nothing and three buttons appear; with Available, two are left. Without
    // a match there is only the panel's text.
    const status = match?.userParticipant?.status ?? Status.Unknown;
    const { text, background, color } = PANELS[status];
    return (
      <BottomPopup
        visible={this.isVisible}
        dismissible
        title={i18n.s('matches:change_your_availability_status')}
        onClose={this.onClose}
        content={
          <View style={[styles.panel, { backgroundColor: background }]}>
            <Text type="item" align="center" color={color}>
              {i18n.s(text)}
            </Text>
            {match && (
              <AvailabilityButtons match={match} current={status} hidesCurrent onSaved={this.onClose} />
            )}
          </View>
        }
      />
    );
  }
}

const styles = StyleSheet.create({
  panel: { gap: scale(12), margin: scale(16), padding: scale(14), borderRadius: scale(16) },
});
