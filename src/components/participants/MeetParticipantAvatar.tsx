/*
 * Draws one participant as a circle with an optional name and level below it. A null referenceId
 * means a spot without a player and gives a lock; otherwise PlayerAvatar is shown, with a mark for
 * a guest. On init the player is requested by that id, while the name and the level are read from
 * participant.reference, which may still be missing at that point. Guests need care throughout, as
 * their referenceId is that of the player who brings them.
 */
import { MeetParticipantType } from 'contract';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { levelName } from '~/components/sports/sportNames';
import { SvgIcon, Text } from '~/components/ui';
import type { MeetParticipant } from '~/stores/meets';

interface Props {
  participant?: MeetParticipant;
  size?: number;
  /** The sport whose level `includeSkillLevel` shows. */
  sportId?: number;
  /**
   * Only an explicit false disables the avatar; leaving it out keeps it enabled. A guest's avatar
   * is disabled in either case.
   */
  showProfile?: boolean;
  includeName?: boolean;
  /** Overrides the name, for example with "You". */
  name?: string;
  includeSkillLevel?: boolean;
  isSelected?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A meet participant's avatar: a player, a player's guest or a reserved spot. */
export class MeetParticipantAvatar extends BaseComponent<Props> {
  override async init(): Promise<void> {
    // A missing participant is treated like a reserved spot here, so neither causes a request.
    const { referenceId = null } = this.props.participant ?? {};
    // The request isn't awaited, so init doesn't wait for the player.
    if (referenceId !== null) this.stores.services.players.getPlayersByUserIds([referenceId]);
  }

  /** The player's own level takes precedence over the one a host entered. */
  private get skillLevel(): string | undefined {
    const { participant, sportId } = this.props;
    const sport = sportId === undefined ? undefined : this.storage.sports.getSportById(sportId);
    if (!sport || !participant) return undefined;
    // A guest's own level can only come from externalReference, since the linked player is
    // somebody else.
    const player = participant.referenceType === MeetParticipantType.PlusOne ? null : participant.reference;
    const profile = player?.sports.find((each) => each.sportId === sportId);
    // Number lets a level held as "7" match the id 7. A missing one becomes NaN, which matches no
    // ordinary id.
    const known = [...(player?.sportLevelIds ?? []), Number(participant.externalReference?.level)];
    // A profile for this sport settles the matter, even if it has no level. Otherwise the search
    // runs over this sport's levels, which skips ids of other sports: with levels 4, 5 and 6 and
    // the known ids 9 and 5, it finds 5.
    const level = profile ? profile.sportLevel : sport.levels.find(({ id }) => known.includes(id));
    return level && levelName(sport, level);
  }

  override template(props: Props) {
    const { participant, size = 36, showProfile, includeName, includeSkillLevel, isSelected } = props;
    // The hidden case comes first, so everything below can rely on a participant.
    if (!participant) return null;
    const { referenceId, referenceType } = participant;
    const ring = isSelected && styles.ring;
    const circle = { width: scale(size), height: scale(size), borderRadius: scale(size / 2) };
    const isGuest = referenceType === MeetParticipantType.PlusOne;
    const isLinked = !isGuest && referenceId !== null;
    // The name passed as a prop wins. A linked player is named by the reference alone, so the name
    // stays blank while that is missing; guests and reserved spots use the participant's own name.
    const name = props.name ?? (isLinked ? participant.reference?.name : participant.name);
    const level = includeSkillLevel && this.skillLevel;
    // The box may be half as wide again as the circle, 54 for a size of 36, so longer names wrap
    // to a second line instead of pushing neighbours away.
    return (
      <View style={[styles.box, { maxWidth: scale(size * 1.5) }, props.style]}>
        {referenceId === null ? (
          <View style={[circle, styles.kept, ring]}>
            <SvgIcon name="ico-lock" size={size / 2} />
          </View>
        ) : (
          <PlayerAvatar
            userId={referenceId}
            size={size}
            plusOne={isGuest}
            disabled={isGuest || showProfile === false}
            imageStyle={ring}
          />
        )}
        {includeName && (
          <Text
            size={12}
            weight={700}
            align="center"
            numberOfLines={2}
            color={isSelected ? Colors.BLUE : Colors.BLACK}
            style={styles.words}
          >
            {name}
          </Text>
        )}
        {level && (
          <Text size={11} weight={500} align="center" numberOfLines={2} color={Colors.DARKGRAY}>
            {level}
          </Text>
        )}
        {props.children}
      </View>
    );
  }
}

/**
 * In the ring the first shadow lies on top: white covers the inner 2 of the blue 4, which leaves a
 * blue ring 2 wide with a white gap. Shadows take no space, so selecting a participant doesn't
 * shift the layout.
 */
const styles = StyleSheet.create({
  box: { alignItems: 'center' },
  kept: { alignItems: 'center', justifyContent: 'center', backgroundColor: Colors.YELLOW },
  ring: { boxShadow: `0 0 0 ${scale(2)}px ${Colors.WHITE}, 0 0 0 ${scale(4)}px ${Colors.BLUE}` },
  words: { marginTop: verticalScale(5) },
});
