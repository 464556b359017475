/*
 * Lists either the user's favourites or the people of recent activities, and sends the tapped
 * player's card to the channel. The radio group switches the source, and choosing the recent one
 * starts its loader. Until that loader has a value there are no ids, so the pane draws the
 * skeleton or the retry line instead of the faces.
 */
import { ChannelAttachmentType } from 'contract';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { compareNames } from '~/common/utilities';
import { Loader } from '~/common/loading';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { RadioGroup } from '~/components/forms';
import { Bone, FailedLine, Skeleton, verticalScale } from '~/components/ui';
import stores from '~/stores';
import type { Channel } from '~/stores/channels';
import { Faces } from './Faces';
import { sendCard } from './sending';

const AVATAR = 50;

/** Sends the card of a favourite player, or of someone from a recent activity. */
export const DrawerPlayersPane = observer(({ channel }: { channel: Channel }) => {
  const [isRecent, setRecent] = useState(false);
  // Kept in state so that later renders reuse the same loader and what it has loaded.
  const [recent] = useState(
    () => new Loader({ load: () => stores.services.players.getRecentActivityPlayers() }),
  );
  const { players, user } = stores.states;
  const recentIds = recent.value?.flatMap((activity) => activity.players.map(({ user_id }) => user_id));
  // One player can be in several activities, and the grid uses ids as keys, so duplicates go: [7,
  // 9, 9, 4] becomes [7, 9, 4]. The && keeps undefined apart from an empty list: the first means
  // no data yet, the second shows the empty text.
  const ids = isRecent ? recentIds && [...new Set(recentIds)] : user.favoriteUserIds;
  // Ids for which the store returns null are left out, so the grid can be shorter than the list of
  // ids.
  const people = ids
    ?.map((id) => players.getByUserId(id))
    .filter((player) => player !== null)
    .sort((a, b) => compareNames(a.name, b.name));

  const choose = (wantsRecent: boolean) => {
    setRecent(wantsRecent);
    if (wantsRecent) void recent.load();
  };

  return (
    <View style={styles.pane}>
      <RadioGroup
        label={i18n.s('common:players')}
        heading="none"
        options={[
          { value: false, label: i18n.s('common:favorites') },
          { value: true, label: i18n.s('common:recent_activity') },
        ]}
        value={isRecent}
        onChange={choose}
        optionsStyle={styles.choice}
      />
      {people ? (
        <Faces
          empty={i18n.s('Chat:players_empty_with_filters')}
          faces={people.map((player) => ({
            id: player.userId,
            name: player.name,
            picture: <PlayerAvatar player={player} size={AVATAR} disabled />,
          }))}
          onChoose={(id) => void sendCard(channel, ChannelAttachmentType.Player, id)}
        />
      ) : recent.state === 'loading' ? (
        <Skeleton style={styles.loading}>
          {[1, 2, 3, 4].map((place) => (
            <Bone key={place} width={AVATAR} height={AVATAR} />
          ))}
        </Skeleton>
      ) : (
        <FailedLine text={i18n.s('kit:failed.text')} onRetry={recent.load} />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  pane: { flex: 1 },
  choice: { justifyContent: 'center', paddingTop: verticalScale(12) },
  loading: { flexDirection: 'row', justifyContent: 'space-around', paddingVertical: verticalScale(12) },
});
