/*
 * Sums up the kudos from one announcement and links to the page with all of them. The announcement
 * is looked up in the store by id, and the first few kudos become chips. Both ways out, dismissing
 * and seeing all, hide the banner through the model and delete the announcement.
 */
import { KudoReferenceType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { Storage } from '~/common/storage';
import { Text } from '~/components/ui';
import stores from '~/stores';
import type { Announcement } from '~/stores/announcements';
import { BannerActions, BannerCard, BannerLink } from '~/components/banners/BannerCard';

/**
 * The number of kudos entries that get a chip of their own; the rest are added up.
 */
const SHOWN = 3;

/** The kudos that the user received. */
export const KudosReceivedBanner = observer(
  ({ announcementId, onAck }: { announcementId: string; onAck: () => void }) => {
    const { announcements } = stores.states.announcements;
    const announcement = announcements.find(({ id }) => id === announcementId);
    // Covers an announcement that has left the store, for example once it is deleted, and one that
    // has no data.
    if (!announcement?.data) return null;
    const { contextName, kudos } = announcement.data;
    // Adds up the counts, not the number of entries. Counts of 5, 3, 2, 2 and 1 give three chips
    // and "+3".
    const more = kudos.slice(SHOWN).reduce((sum, { count }) => sum + count, 0);
    // Hiding comes first, so the banner goes at once and doesn't wait for the deletion.
    const dismiss = () => {
      onAck();
      void stores.services.announcements.deleteAnnouncements([announcementId]);
    };
    // The banner is dismissed only after the navigation has finished; if that throws, it stays. An
    // announcement without a page is just dismissed.
    const onSeeKudos = async () => {
      const uri = kudosPage(announcement);
      if (uri) await stores.services.navigation.post(uri);
      dismiss();
    };
    return (
      <BannerCard>
        <View style={styles.head}>
          <Text type="item">{i18n.s('HomeScreenBanners:kudos_received.title')}</Text>
          <Text size={18}>🎉</Text>
        </View>
        <Text type="note" numberOfLines={2}>
          {contextName}
        </Text>
        <View style={styles.kudos}>
          {kudos.slice(0, SHOWN).map(({ kudoDimensionId, count }) => (
            <Kudo key={kudoDimensionId} dimensionId={kudoDimensionId} count={count} />
          ))}
          {more > 0 && (
            <Text type="note" weight={700}>
              +{more}
            </Text>
          )}
        </View>
        <BannerActions>
          <BannerLink label={i18n.s('common:dismiss')} onPress={dismiss} />
          <View style={styles.gap} />
          <BannerLink
            label={i18n.s('common:seeAll')}
            icon="ico-arrow-right"
            color={Colors.BLUE}
            onPress={onSeeKudos}
          />
        </BannerActions>
      </BannerCard>
    );
  },
);

/** Dimensions that this version of the app doesn't know are left out. */
function Kudo({ dimensionId, count }: { dimensionId: number; count: number }) {
  // Both lookups are needed, because the text's key combines the sport's key with the dimension's.
  const sport = Storage.sports.getSportByKudoDimension(dimensionId);
  const dimension = Storage.sports.getKudoDimensionById(dimensionId);
  if (!sport || !dimension) return null;
  return (
    <View style={styles.chip}>
      <Text size={11} weight={700}>
        {i18n.s(`sports:${sport.key}.kudo_dimensions.${dimension.key}`)} • {count}
      </Text>
    </View>
  );
}

/**
 * `referenceId` holds the kind of activity as a string, and `reference2Id` the activity itself. A
 * meet with `reference2Id` 42 gives `/overlays/meet-detail/42/kudos`. Other kinds give null.
 */
function kudosPage({ referenceId, reference2Id }: Announcement): string | null {
  if (referenceId === String(KudoReferenceType.Meet)) return `/overlays/meet-detail/${reference2Id}/kudos`;
  if (referenceId === String(KudoReferenceType.Competition))
    return `/overlays/competitions/competition-detail/${reference2Id}/results/kudos`;
  return null;
}

/**
 * `gap` takes the free width between the two links, which pushes the second one to the right edge.
 */
const styles = StyleSheet.create({
  head: { flexDirection: 'row', justifyContent: 'space-between' },
  kudos: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: scale(6),
    marginTop: verticalScale(6),
  },
  chip: {
    paddingHorizontal: scale(10),
    paddingVertical: scale(3),
    borderRadius: scale(24),
    backgroundColor: Colors.PALEGREEN,
  },
  gap: { flex: 1 },
});
