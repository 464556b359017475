/*
 * Shows a row of banners on the club's home: join requests to answer, then tips to share the club
 * or start an activity. bannersOf derives the list from the group on each render, and render turns
 * each entry into a card. Nothing is kept locally about which banners exist, so a card goes when
 * the observed group data no longer calls for it. Requests that are counted but not cached are
 * fetched by an effect, and their cards follow once the group holds them.
 */
import { GroupUserStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BannerActions, BannerCard, BannerLink } from '~/components/banners/BannerCard';
import { useAsyncAction } from '~/components/forms';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { SportDisc } from '~/components/sports/SportDisc';
import { BaseStyles, Button, Carousel, Colors, Image, Images, scale, Text } from '~/components/ui';
import stores from '~/stores';
import type { Group } from '~/stores/groups';
import type { ClubPaneProps } from '../ClubPage';
import { loadClubMembers } from '../members/loadClubMembers';

const SMALL_CLUB = 20;
const MOST_DOTS = 5;

const MemberRequestsBanner = observer(({ group, userId }: { group: Group; userId: number }) => {
  const { groupUser } = stores.services.groups;
  // Approve and decline share one action state, so they are tracked as a single answer. Approving
  // sets the status to Member, whereas declining deletes the membership record.
  const answer = useAsyncAction();
  // The player may not be in the store yet; the name is then empty, and the observer redraws once
  // it arrives.
  const name = stores.states.players.getByUserId(userId)?.name ?? '';
  return (
    <BannerCard style={styles.banner}>
      <PlayerAvatar userId={userId} size={64} />
      <View style={BaseStyles.flex1}>
        <Text type="item">{i18n.s('common:requested_to_join.user', { name })}</Text>
        <BannerActions>
          <Button
            size="xs"
            type="blue-stroke"
            label={i18n.s('common:approve')}
            {...answer.button(() =>
              groupUser.changeGroupUserStatus(group.id, userId, GroupUserStatus.Member),
            )}
          />
          <BannerLink
            label={i18n.s('common:decline')}
            color={Colors.RED}
            onPress={() => void answer.run(() => groupUser.deleteGroupUser(group.id, userId))}
          />
        </BannerActions>
      </View>
    </BannerCard>
  );
});

/**
 * title, body and action are translation keys, not finished texts; TipBanner translates them.
 */
interface TipProps {
  title: string;
  body: string;
  action: string;
  onPress: () => void;
  children: ReactNode;
}

const TipBanner = ({ title, body, action, onPress, children }: TipProps) => (
  <BannerCard style={styles.banner}>
    <View style={BaseStyles.flex1}>
      <Text type="section">{i18n.s(title)}</Text>
      <Text type="note">{i18n.s(body)}</Text>
      <BannerActions>
        <Button size="xs" type="blue-stroke" label={i18n.s(action)} onPress={onPress} />
      </BannerActions>
    </View>
    {children}
  </BannerCard>
);

/** A requester's user id, or a tip. */
type Banner = number | 'share_club' | 'start_activity';

/**
 * The order here is the order on screen. For an admin of a club with 2 cached requests, 12 members
 * and no activities it returns two user ids, 'share_club' and 'start_activity': 4 banners, few
 * enough for dots.
 */
function bannersOf(group: Group): Banner[] {
  if (!group.isUserInGroup) return [];
  const { members, activeMeets, activeCompetitions } = group.counts;
  // Despite its name, badgeCount is a list, with one entry per request.
  const banners: Banner[] = group.badgeCount.map(({ userId }) => userId);
  // An unknown member count is taken as 0 and so brings up the tip. At exactly 20 members it is
  // gone.
  if ((members ?? 0) < SMALL_CLUB) banners.push('share_club');
  if (group.isUserAdmin && activeMeets + activeCompetitions === 0) banners.push('start_activity');
  return banners;
}

/** Join requests and tips for the people inside the club. */
export const ClubBannersCarousel = observer(({ page, group }: ClubPaneProps) => {
  // The home loads no memberships, so they are fetched when the counter disagrees with the cached requests.
  const missing = group.isUserGated ? group.counts.newRequests - group.badgeCount.length : 0;
  // With 3 requests counted and 1 cached, missing is 2 and the members load. A negative difference
  // also triggers a load, since only 0 means agreement. The effect reruns when the difference or
  // the page changes, so a load that leaves the same gap is not repeated in a loop.
  useEffect(() => {
    if (missing) void loadClubMembers(page);
  }, [missing, page]);

  // Numbers are requesters and strings are tips. Any string other than 'share_club' ends in the
  // last branch, so a new tip needs its own case here.
  const render = (banner: Banner) => {
    if (typeof banner === 'number') return <MemberRequestsBanner group={group} userId={banner} />;
    return banner === 'share_club' ? (
      <TipBanner
        title="ClubHomeBanners:share_club.title"
        body="ClubHomeBanners:share_club.body"
        action="groups:shareGroup"
        onPress={page.share}
      >
        <Image source={Images.hiFive()} resizeMode="contain" loadingDisabled style={styles.picture} />
      </TipBanner>
    ) : (
      <TipBanner
        title="ClubHomeBanners:start_activity.title"
        body="ClubHomeBanners:start_activity.body"
        action="groups:createActivity"
        onPress={() => page.open('/create-activity')}
      >
        <View>
          <Image source={Images.personRun()} resizeMode="contain" loadingDisabled style={styles.picture} />
          <SportDisc sportId={group.sportId} size={32} color={Colors.YELLOW} style={styles.sport} />
        </View>
      </TipBanner>
    );
  };
  // The empty return has to stay below the effect: hooks must run on every render, and the effect
  // may be what fills the list.
  const banners = bannersOf(group);
  if (!banners.length) return null;
  return (
    <Carousel
      items={banners}
      keyOf={String}
      hasDots={banners.length <= MOST_DOTS}
      renderItem={(banner) => <View style={styles.slide}>{render(banner)}</View>}
    />
  );
});

/**
 * The sport disc is placed absolutely over the picture's top right corner, so it takes no room in
 * the row.
 */
const styles = StyleSheet.create({
  slide: { flexGrow: 1, paddingHorizontal: scale(12), paddingTop: scale(10), paddingBottom: scale(4) },
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    flexBasis: 'auto',
    minHeight: scale(96),
  },
  picture: { width: scale(90), height: scale(90) },
  sport: { position: 'absolute', top: 0, right: -scale(4) },
});
