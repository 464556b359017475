import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors, GENDER_ICON_MAP } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { SvgIcon, Text } from '~/components/ui';
import stores from '~/stores';
import type { Channel } from '~/stores/channels';
import type { Player } from '~/stores/players';
import { PlayerAvatar } from '../players/PlayerAvatar';
import { type AttachmentProps, attachmentStyle } from './attachmentCard';
import { openOrInvite } from './openOrInvite';
import { SmallCard } from './SmallCard';

interface Props extends AttachmentProps {
  /** The conversation that shows the card, to which the player can be invited. */
  channel?: Channel;
}

/** A player attached to a post or message. */
export const PlayerAttachment = observer(({ attachment, channel, style }: Props) => {
  const player = stores.states.players.getByUserId(attachment.reference);
  const userId = player?.userId;
  useEffect(() => {
    if (userId) stores.services.players.getPlayersByUserIds([userId]);
  }, [userId]);
  if (!player) return null;
  return (
    <SmallCard
      picture={<PlayerAvatar player={player} size={38} disabled />}
      name={player.name}
      onPress={() => openOrInvite(player, channel)}
      style={[attachmentStyle, style]}
    >
      <GenderAndAge player={player} />
    </SmallCard>
  );
});

/** "Women • Adults", omitting what the player has not specified. */
const GenderAndAge = observer(({ player: { ageGroup, gender } }: { player: Player }) => {
  const said = [
    gender && i18n.s(`common:player_gender.${gender}`),
    ageGroup && i18n.s(`common:player_age.${ageGroup}`),
  ];
  if (!gender && !ageGroup) return null;
  return (
    <View style={styles.line}>
      {gender && <SvgIcon name={GENDER_ICON_MAP[gender]} size={13} color={Colors.DARKGRAY} />}
      <Text type="note">{said.filter(Boolean).join(' • ')}</Text>
    </View>
  );
});

const styles = StyleSheet.create({ line: { flexDirection: 'row', alignItems: 'center', gap: scale(4) } });
