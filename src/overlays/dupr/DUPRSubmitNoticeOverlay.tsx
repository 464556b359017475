/*
 * Tells the user whether their results will count for DUPR and reports to the caller whether an
 * account is linked. Closing, confirming and returning from the connect page all end in `answer`,
 * which calls back and closes the notice.
 */
import { FULL_SCOPE } from 'contract';
import { StyleSheet } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { BaseOverlay } from '~/components/base';
import { Image, Images, Text } from '~/components/ui';
import { PopupCard } from '~/components/pages/PopupCard';
import { linkedRating } from './linkedRating';

/** Shown before joining a meet whose results go to DUPR. Says whether the user's results will count. */
export default class DUPRSubmitNoticeOverlay extends BaseOverlay {
  override transitionIn = new TransitionConfig(TransitionTypes.FADE_IN);
  override transitionOut = new TransitionConfig(TransitionTypes.FADE_OUT, 250);
  /**
   * Several paths lead to an answer, and the caller must get just one. The first wins and later
   * ones are ignored.
   */
  private hasAnswered = false;

  /**
   * Looked up afresh on each read, so it reflects the profile loaded by `init` or an account
   * linked since.
   */
  private get connected(): boolean {
    return linkedRating(this.stores.states.user.userId) !== null;
  }

  /** A player cached from a list has no sport profiles. */
  override async init() {
    // A missing profile looks the same as a missing link, so the full player is fetched before the
    // user is taken for unconnected. If a link is found already, the request is spared.
    if (!this.connected)
      await this.stores.services.players.getPlayersByUserId(this.stores.states.user.userId!, FULL_SCOPE);
  }

  private readonly answer = (isLinked: boolean) => {
    if (this.hasAnswered) return;
    this.hasAnswered = true;
    this.route.callback?.(isLinked);
    void this.close();
  };

  /**
   * Closing counts as an answer too, with the link as it stands.
   */
  private readonly onClose = () => this.answer(this.connected);

  private readonly onConfirm = () => {
    if (this.connected) return this.answer(true);
    // The connect page passes its result straight to `answer`. Leaving it without connecting
    // therefore answers false and closes this notice as well.
    return this.stores.services.navigation.post('/overlays/dupr/connect', null, this.answer);
  };

  override template() {
    const { connected } = this;
    return (
      <PopupCard
        label={i18n.s('dupr:submission_notice.title')}
        // Closing it joins the meet, which a stray tap must not.
        dismissible={false}
        onClose={this.onClose}
        action={{ label: i18n.s(connected ? 'common:got_it' : 'common:connect'), onPress: this.onConfirm }}
      >
        <Image
          source={Images.zumaroDUPRSubmit()}
          loadingDisabled
          aria-hidden
          resizeMode="contain"
          align="center"
          containStyles={styles.picture}
        />
        <Text type="section" align="center" role="heading">
          {i18n.s('dupr:submission_notice.title')}
        </Text>
        <Text type="body" align="center" color={Colors.DARKGRAY}>
          {i18n.s(`dupr:submission_notice.${connected ? 'connected' : 'not_connected'}`)}
        </Text>
      </PopupCard>
    );
  }
}

const styles = StyleSheet.create({
  picture: { width: scale(180), height: scale(50), marginBottom: verticalScale(8) },
});
