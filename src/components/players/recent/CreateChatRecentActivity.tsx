/*
 * Loads the recent activities and shows their people as a grid with a header for each activity, or
 * a message if there are none. The loader feeds LoaderPane, and sectionsOf prepares its value for
 * the grid by leaving out some of the people. The selection callbacks pass through to the tiles,
 * so no choice is kept here.
 */
import { MeetParticipantStatus } from 'contract';
import { useEffect, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { LoaderPane } from '~/components/loading';
import { Bone, EmptyState, Images, scale, Skeleton, verticalScale } from '~/components/ui';
import { TileGrid } from '~/components/ui/lists/TileGrid';
import stores from '~/stores';
import type { RecentActivity } from '~/stores/players';
import { ActivityHeader } from './ActivityHeader';
import { CreateChatRecentActivityRow, type RecentSelection } from './CreateChatRecentActivityRow';

interface Props extends RecentSelection {
  /** The meet that an invitation is for. */
  excludeMeetId?: number;
}

/**
 * Makes one section per activity, in the given order. An activity whose people are all filtered
 * out still gives a section, with no items.
 */
function sectionsOf(activities: readonly RecentActivity[]) {
  const { blockedUserIds, blockedByUserIds } = stores.states.user;
  // Blocks count in both directions: people the user blocked and people who blocked the user. The
  // set spares a search through both lists for each player.
  const blocked = new Set([...blockedUserIds, ...blockedByUserIds]);
  // A player without a meet_participant passes the status test, as undefined is not Invited; the
  // block test still applies.
  return activities.map((activity) => ({
    key: String(activity.id),
    header: <ActivityHeader activity={activity} />,
    items: activity.players.filter(
      ({ user_id, meet_participant }) =>
        meet_participant?.status !== MeetParticipantStatus.Invited && !blocked.has(user_id),
    ),
  }));
}

/** The user's recent activities, each with the people who took part. */
export function CreateChatRecentActivity({ excludeMeetId, ...selection }: Props) {
  // Keeps one loader between renders. Without the memo, each render would make a new loader, and
  // the effect below would send another request for it.
  const loader = useMemo(() => {
    // An id of 0 excludes nothing, just like a missing one.
    const excluded = excludeMeetId ? [excludeMeetId] : [];
    return new Loader<RecentActivity[]>({
      load: () => stores.services.players.getRecentActivityPlayers(excluded),
    });
  }, [excludeMeetId]);
  useEffect(() => void loader.load(), [loader]);

  return (
    <LoaderPane loader={loader} skeleton={<CreateChatRecentActivityLoading />}>
      {(activities) =>
        activities.length ? (
          <TileGrid
            columns={4}
            sections={sectionsOf(activities)}
            keyOf={({ user_id }) => user_id}
            renderTile={(record) => <CreateChatRecentActivityRow record={record} {...selection} />}
          />
        ) : (
          <EmptyState
            picture={Images.noResults()}
            title={i18n.s('CreateChatOverlay:no_recent_title')}
            text={i18n.s('CreateChatOverlay:no_recent_body')}
          />
        )
      }
    </LoaderPane>
  );
}

/**
 * Three placeholder tiles for the time of loading. The 52 wide bone with a radius of 26 is a
 * circle in place of the avatar, and the two bars stand for the lines of text below it.
 */
const CreateChatRecentActivityLoading = () => (
  <Skeleton>
    <Bone width={180} height={16} style={styles.title} />
    <View style={styles.tiles}>
      {[1, 2, 3].map((key) => (
        <View key={key} style={styles.tile}>
          <Bone width={52} height={52} radius={26} />
          <Bone width={60} height={10} />
          <Bone width={40} height={10} />
        </View>
      ))}
    </View>
  </Skeleton>
);

const styles = StyleSheet.create({
  title: { margin: scale(16) },
  tiles: { flexDirection: 'row', gap: scale(22), paddingHorizontal: scale(22) },
  tile: { alignItems: 'center', gap: verticalScale(6) },
});
