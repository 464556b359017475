/*
 * Chooses the avatar from the channel type. Direct chats depend on who takes part, club and meet
 * chats on the cached club or meet, and competition chats have fixed icons. The remaining types go
 * to `withStaff`, where the user's permissions decide. Missing data leads to an icon, so a row in
 * the list is not left without a picture.
 */
import { ChannelType, UserPermissions } from 'contract';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { GroupAvatar } from '~/components/clubs/GroupAvatar';
import { Initial } from '~/components/players/Initial';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { Colors, type IconName, Image, scale, SvgIcon } from '~/components/ui';
import stores from '~/stores';
import type { Channel } from '~/stores/channels';
import { discUrl } from '~/stores/media';
import type { Player } from '~/stores/players';
import { MeetLeaf } from './MeetLeaf';

/**
 * Unscaled; the styles apply `scale`.
 */
const SIZE = 48;
const Type = ChannelType;
/**
 * For these chats `withStaff` asks for a business permission instead of the product feedback one.
 */
const BUSINESS_CHATS: readonly ChannelType[] = [
  Type.CustomerReferralSupport,
  Type.CustomerReferralActiveSupport,
  Type.GroupBDSupport,
];

interface DiscProps {
  icon: IconName;
  color: string;
  /**
   * When left out, SvgIcon picks its own colour.
   */
  ink?: string;
}

const Disc = ({ icon, color, ink }: DiscProps) => (
  <View style={[styles.disc, { backgroundColor: color }]}>
    <SvgIcon name={icon} size={22} color={ink} />
  </View>
);

/** Three people in one circle. */
const Split = ({ players }: { players: readonly Player[] }) => (
  <View style={[styles.disc, styles.split]}>
    {players.map(({ userId, imageUrl, name }, place) => (
      <View key={userId} style={[styles.part, PARTS[place]]}>
        <Initial name={name} size={13} />
        {imageUrl && (
          <Image source={discUrl(imageUrl, SIZE)} loadingDisabled containStyles={StyleSheet.absoluteFill} />
        )}
      </View>
    ))}
  </View>
);

/**
 * Counts the players without the signed-in user: one gives that player's picture, three give the
 * split circle. Zero, two, or four and more get the people icon, so a chat of three including the
 * user shows the icon.
 */
function direct({ players }: Channel): ReactNode {
  const others = players.filter(({ userId }) => userId !== stores.states.user.userId);
  if (others.length === 1) return <PlayerAvatar player={others[0]} size={SIZE} disabled />;
  if (others.length === 3) return <Split players={others} />;
  return <Disc icon="ico-people" color={Colors.YELLOW} />;
}

/** Staff see the customer's picture; everybody else sees the support icon. */
function withStaff({ reference, referenceId, type }: Channel): ReactNode {
  const { groups, user } = stores.states;
  const isBusinessChat = BUSINESS_CHATS.includes(type);
  const { BDRep, BDSupport, ManageProductFeedback } = UserPermissions;
  const staffPermissions = isBusinessChat ? [BDSupport, BDRep] : [ManageProductFeedback];
  // One of the listed permissions is enough. A user with only `BDRep` passes for a business chat,
  // but not for a feedback chat.
  if (!staffPermissions.some((permission) => user.permissions.includes(permission)))
    return <Disc icon="ico-victory" color={Colors.YELLOW} ink={Colors.BLUE} />;
  // The truthiness check must come first, because `in` throws on null.
  if (reference && 'userId' in reference)
    return <PlayerAvatar player={reference as Player} size={SIZE} disabled />;
  // Only this type's `referenceId` is looked up as a club id; for other types the expression is
  // false and the icon below is used.
  const club = type === Type.GroupBDSupport && groups.getByGroupId(Number(referenceId));
  if (club) return <GroupAvatar imageUrl={club.imageUrl} sportId={club.sportId} />;
  return <Disc icon={isBusinessChat ? 'ico-victory' : 'ico-people'} color={Colors.GREEN} />;
}

/** The picture or icon of a chat, by its type. */
export const ChannelItemAvatar = observer(({ channel }: { channel: Channel }) => {
  switch (channel.type) {
    case Type.None:
      return direct(channel);
    case Type.Group: {
      const club = stores.states.groups.getByGroupId(Number(channel.referenceId));
      // The club may not be cached yet; as an observer, the avatar can change once it is.
      if (!club) return <Disc icon="ico-people" color={Colors.GREEN} />;
      return <GroupAvatar imageUrl={club.imageUrl} sportId={club.sportId} />;
    }
    case Type.Meet:
      return <MeetLeaf meet={stores.states.meets.getByMeetId(channel.referenceId)} size={SIZE} />;
    case Type.CompetitionTeam:
    case Type.CompetitionCaptains:
    case Type.CompetitionGeneral:
      return <Disc icon="ico-bibs" color={Colors.LIGHTGRAY} />;
    case Type.CompetitionStaff:
      return <Disc icon="ico-admin" color={Colors.LIGHTGRAY} />;
    // Takes the three business types and whatever has no case above.
    default:
      return withStaff(channel);
  }
});

const styles = StyleSheet.create({
  disc: {
    width: scale(SIZE),
    height: scale(SIZE),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(SIZE / 2),
  },
  split: { overflow: 'hidden', backgroundColor: Colors.WHITE },
  part: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: Colors.BLUE,
  },
  left: { left: 0, top: 0, width: '49%', height: '100%' },
  upper: { right: 0, top: 0, width: '49%', height: '49%' },
  lower: { right: 0, bottom: 0, width: '49%', height: '49%' },
});
/**
 * Indexed by a player's place in `Split`: the first fills the left half, the second the upper
 * right, the third the lower right. Parts of 49% leave a 2% gap where the white circle shows as a
 * dividing line.
 */
const PARTS = [styles.left, styles.upper, styles.lower];
