/*
 * Shows the form with which a host promotes a meet, and moves through three states: an unavailable
 * page if the meet is not in the store, the form itself, and a success page once the promotion is
 * sent. One `Promotion` model holds the selection, the estimate and the sending, and the child
 * components read and change that same instance. The host picks an audience first; only then do
 * the three settings and the submit button appear. The overlay itself supplies the interstitial to
 * the model and disposes of it at the end.
 */
import { PromoteMeetAudience } from 'contract';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { BaseOverlay } from '~/components/base';
import { GroupAvatar } from '~/components/clubs/GroupAvatar';
import { placeOf } from '~/components/communities/communityNames';
import { UnavailablePageSharedComponent } from '~/components/pages';
import { Footer, IconButton, SvgIcon, Text, TopSpace } from '~/components/ui';
import { AudienceCard } from './AudienceCard';
import { MockNotification } from './MockNotification';
import { noticeOf } from './notice';
import { PromoteButton } from './PromoteButton';
import { PromoteMeetSuccess } from './PromoteMeetSuccess';
import { PromoteSetting } from './PromoteSetting';
import { Promotion } from './Promotion';

/** Lets a host notify players of the club or community about open places. */
export default class PromoteMeetOverlay extends BaseOverlay<{ meetId: string }> {
  /**
   * Matches the yellow head of the page, so the status bar and the head look like one area.
   */
  override statusBarColor = Colors.YELLOW;
  /**
   * The route carries the id as data of the page, and `Number` turns it into the key that the meet
   * store is asked for. The model is created once per overlay, so the selection lasts as long as
   * the overlay does.
   */
  private readonly promotion = new Promotion(Number(this.route.data.meetId));

  override async init() {
    const { promotion } = this;
    // The ad is requested when the overlay opens, well before `promote` shows it. The sport is
    // undefined if the meet is not in the store, hence the optional access.
    promotion.interstitial = this.stores.services.ads.thirdParty.getInterstitialAd(promotion.meet?.sportId);
  }

  override async destroy() {
    // The overlay can close before `init` has set an ad, so there may be nothing to dispose of.
    this.promotion.interstitial?.dispose();
  }

  override template() {
    const { promotion } = this;
    const { isSent, meet } = promotion;
    // Everything below this check, `renderAudiences` included, can rely on the meet being there.
    if (!meet) return <UnavailablePageSharedComponent onBack={this.close} />;
    // The success page replaces the whole form, so a sent promotion leaves no button to press
    // again. The `?? 0` satisfies the number type, as sending requires a reach other than null and
    // 0.
    if (isSent)
      return <PromoteMeetSuccess meetId={meet.id} reach={promotion.reach ?? 0} onClose={this.close} />;
    // The settings wait for an audience because the skill options depend on it: `optionsOf` offers
    // "unspecified" for a club but not for a community.
    return (
      <View style={styles.page}>
        <ScrollView contentContainerStyle={styles.content}>
          <View style={styles.head}>
            <TopSpace extraSpace={4} />
            <IconButton
              icon="ico-cancel"
              label={i18n.s('common:close')}
              style={[styles.close, { marginTop: this.stores.states.app.ui.safeTopSpace }]}
              onPress={this.close}
            />
            <SvgIcon name="ico-speaker" size={32} />
            <Text size={22} weight={900} align="center" role="heading">
              {i18n.s('PromoteMeetOverlay:title')}
            </Text>
            <Text size={13} align="center">
              {i18n.s('PromoteMeetOverlay:description')}
            </Text>
            <MockNotification {...noticeOf(meet, this.stores.states.user.firstName)} style={styles.notice} />
          </View>
          <Text type="section" style={styles.question}>
            {i18n.s('PromoteMeetOverlay:choose_audience')}
          </Text>
          {this.renderAudiences()}
          {promotion.audience &&
            (['skill', 'gender', 'age'] as const).map((setting) => (
              <PromoteSetting key={setting} promotion={promotion} setting={setting} />
            ))}
        </ScrollView>
        {promotion.audience && (
          <Footer>
            <PromoteButton promotion={promotion} />
          </Footer>
        )}
      </View>
    );
  }

  /**
   * The club card appears only for a meet that belongs to a club, while the community card is
   * always there. Each card gets the reason why its audience is blocked, and a press on a blocked
   * one changes nothing because `selectAudience` checks the same error.
   */
  private renderAudiences() {
    const { audience, communityError, groupError, meet, selectAudience } = this.promotion;
    const club = meet!.groupRef;
    const { COMMUNITY, GROUP } = PromoteMeetAudience;
    return (
      <View style={styles.audiences}>
        {club && (
          <AudienceCard
            name={club.name}
            picture={<GroupAvatar imageUrl={club.imageUrl} sportId={club.sportId} size="sm" />}
            isChosen={audience === GROUP}
            error={groupError}
            onPress={() => selectAudience(GROUP)}
          />
        )}
        <AudienceCard
          name={placeOf(meet!.community?.name ?? i18n.s('common:community'))}
          picture={
            <View style={styles.place}>
              <SvgIcon name="ico-map-pin" size={16} color={Colors.BLUE} />
            </View>
          }
          isChosen={audience === COMMUNITY}
          error={communityError}
          onPress={() => selectAudience(COMMUNITY)}
        />
      </View>
    );
  }
}

/**
 * `close` is positioned absolutely so that it doesn't push the centred head content down. It
 * therefore needs the safe top space as a margin of its own.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  content: { paddingBottom: verticalScale(24) },
  head: {
    alignItems: 'center',
    paddingHorizontal: scale(16),
    paddingTop: verticalScale(8),
    paddingBottom: verticalScale(20),
    backgroundColor: Colors.YELLOW,
  },
  close: { position: 'absolute', right: scale(4), top: verticalScale(14) },
  notice: { marginTop: verticalScale(14) },
  question: { marginTop: verticalScale(16), marginBottom: verticalScale(8), paddingHorizontal: scale(16) },
  audiences: { flexDirection: 'row', gap: scale(12), paddingHorizontal: scale(16) },
  place: {
    width: scale(32),
    height: scale(32),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(16),
    backgroundColor: Colors.PALEBLUE,
  },
});
