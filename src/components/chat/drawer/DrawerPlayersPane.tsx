import { ChannelAttachmentType } from 'contract';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { RadioGroup } from '~/components/forms';
import { Bone, Skeleton, verticalScale } from '~/components/ui';
import stores from '~/stores';
import type { Channel } from '~/stores/channels';
import { Faces } from './Faces';
import { sendCard } from './sending';

const AVATAR = 50;

/** Whom the user has played with lately; null while they are being looked up. */
function useRecentIds(isWanted: boolean): readonly number[] | null {
  const [ids, setIds] = useState<readonly number[] | null>(null);
  useEffect(() => {
    if (!isWanted) return undefined;
    let isGone = false;
    void stores.services.players.getRecentActivityPlayers().then(({ models: activities }) => {
      const people = (activities ?? []).flatMap(({ players }) => players.map(({ user_id }) => user_id));
      if (!isGone) setIds([...new Set(people)]);
    });
    return () => {
      isGone = true;
    };
  }, [isWanted]);
  return ids;
}

/** The user's favourites, or whom they have played with lately. */
export const DrawerPlayersPane = observer(({ channel }: { channel: Channel }) => {
  const [isRecent, setRecent] = useState(false);
  const recentIds = useRecentIds(isRecent);
  const { players, user } = stores.states;
  const ids = isRecent ? recentIds : user.favoriteUserIds;
  const people = ids
    ?.map((id) => players.getByUserId(id))
    .filter((player) => player !== null)
    .sort((a, b) => a.name.localeCompare(b.name, i18n.language));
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
        onChange={setRecent}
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
      ) : (
        <Skeleton style={styles.loading}>
          {[1, 2, 3, 4].map((place) => (
            <Bone key={place} width={AVATAR} height={AVATAR} />
          ))}
        </Skeleton>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  pane: { flex: 1 },
  choice: { justifyContent: 'center', paddingTop: verticalScale(12) },
  loading: { flexDirection: 'row', justifyContent: 'space-around', paddingVertical: verticalScale(12) },
});
