/*
 * Draws the model's banners as pages of a carousel and picks the component for each type.
 * Dismissing goes back to the model, which drops the entry from `banners`, and the observer then
 * renders the shorter list.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale, window } from '~/common/scaling';
import { Carousel } from '~/components/ui';
import { bannerKey, type HomeBannerEntry, type HomeModel } from '../HomeModel';
import { GiveKudosBanner } from './GiveKudosBanner';
import { InvitedClubBanner } from './InvitedClubBanner';
import { KudosReceivedBanner } from './KudosReceivedBanner';
import { UpgradeAppBanner } from './UpgradeAppBanner';

/** Shows one banner at a time, with the edge of the next one below it. */
export const BannersCarousel = observer(({ model }: { model: HomeModel }) => {
  const { banners } = model;
  if (!banners.length) return null;
  return (
    <Carousel
      items={banners}
      keyOf={bannerKey}
      hasDots={false}
      renderItem={(entry, index) => (
        <View style={styles.page}>
          {index < banners.length - 1 && <View style={styles.next} />}
          <Banner model={model} entry={entry} />
        </View>
      )}
    />
  );
});

/**
 * The order of the checks matters: the upgrade banner has no id, so it must be handled before
 * entries without one are dropped. Ids are converted to the type that each banner looks up by.
 */
function Banner({ model, entry }: { model: HomeModel; entry: HomeBannerEntry }) {
  const { type, context, referenceId } = entry;
  const onAck = () => model.skip(entry);
  if (type === 'upgrade_app') return <UpgradeAppBanner />;
  if (referenceId === undefined) return null;
  if (type === 'invited_club') return <InvitedClubBanner model={model} groupId={Number(referenceId)} />;
  if (type === 'kudos_received')
    return <KudosReceivedBanner announcementId={String(referenceId)} onAck={onAck} />;
  // The model sets `context` on each `give_kudos` entry, which is what the assertion relies on.
  return <GiveKudosBanner context={context!} referenceId={referenceId} onAck={onAck} />;
}

/**
 * The next banner's edge is drawn first and so lies behind the card. It is inset by 28 against the
 * card's 20, and its bottom is at 10 against 18, so a narrower strip of 8 shows below the card.
 */
const styles = StyleSheet.create({
  page: {
    width: window.width,
    paddingTop: verticalScale(12),
    paddingBottom: verticalScale(18),
    paddingHorizontal: scale(20),
  },
  next: {
    position: 'absolute',
    left: scale(28),
    right: scale(28),
    bottom: verticalScale(10),
    height: verticalScale(40),
    borderRadius: scale(16),
    backgroundColor: Colors.WHITE,
    boxShadow: `0 ${scale(4)}px ${scale(14)}px ${scale(-6)}px rgba(10, 32, 120, 0.14)`,
  },
});
