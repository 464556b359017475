/*
 * Sums up one sport of a player on a card whose header opens the sport profile. `template` finds
 * the sport and the player's profile in it, then decides whether there is enough for a lower
 * section. If so, `renderFacts` and `renderSkills` turn the plain data from `sportFacts` and
 * `sportSkills` into elements there. If not, the header shows the level instead, so the level
 * isn't lost.
 */
import { CoachStatus, type Sport } from 'contract';
import { Pressable, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { cardStyle, SvgIcon, Text, Touchable } from '~/components/ui';
import { notFocusable } from '~/components/ui/dialogs/dialogFocus';
import type { PlayerSportProfile } from '~/stores/players';
import { SportDisc } from '../sports/SportDisc';
import { levelName, sportName } from '../sports/sportNames';
import { DuprRatings } from './DuprRatings';
import { Fact, Facts } from './Fact';
import { Skill } from './Skill';
import { sportFacts, sportSkills } from './sportFacts';
import { TrophyRow } from './TrophyRow';

interface Props {
  userId: number;
  sportId: number;
  /** Overrides the default action, which opens the sport profile. */
  onPress?: () => void;
}

/** A summary of a player's profile in one sport. */
export class PlayerProfileSportCard extends BaseComponent<Props> {
  /**
   * Decides two things: whether the card may appear without a profile, and whether `sportFacts`
   * treats the viewer as the owner.
   */
  private get isCurrentUser(): boolean {
    return this.props.userId === this.stores.states.user.userId;
  }

  /**
   * An arrow function in a field keeps `this` when passed as a handler. It is shared by the header
   * and the lower section, and reads the props at the moment of the press.
   */
  private readonly onSportProfile = () => {
    const { userId, sportId, onPress } = this.props;
    if (onPress) onPress();
    else void this.stores.services.navigation.post(`/overlays/players/${userId}/sports/${sportId}`);
  };

  private renderFacts(sport: Sport, profile: PlayerSportProfile) {
    // `as const` keeps `place` as the literal 'card' instead of widening it to a string.
    const viewer = { userId: this.props.userId, isOwn: this.isCurrentUser, place: 'card' } as const;
    // The key of a fact selects how it looks: `dupr` becomes the ratings, `dupr_missing` is red,
    // and others are plain. The `!` on the ratings relies on `sportFacts` returning `dupr` only
    // when the profile has them. A fact without a `uri` gets no press handler.
    return sportFacts(sport, profile, viewer).map(({ key, label, value, uri }) =>
      key === 'dupr' ? (
        <DuprRatings key={key} {...profile.ratings.dupr!} />
      ) : (
        <Fact
          key={key}
          label={label}
          value={value}
          color={key === 'dupr_missing' ? Colors.RED : undefined}
          onPress={uri ? () => this.stores.services.navigation.post(uri) : undefined}
        />
      ),
    );
  }

  private renderSkills(sport: Sport, profile: PlayerSportProfile) {
    const skills = sportSkills(sport, profile, 'card');
    // An empty view would still count as a child of the lower section, whose `gap` would then
    // leave a blank strip above the trophies.
    if (!skills.length) return null;
    return (
      <View style={styles.skills}>
        {skills.map((skill) => (
          <Skill key={skill.id} skill={skill} />
        ))}
      </View>
    );
  }

  override template({ userId, sportId }: Props) {
    const { players, user } = this.stores.states;
    // Undefined both when the store has no such player and when the player has no profile in this
    // sport.
    const profile = players.getByUserId(userId)?.sports.find((held) => held.sportId === sportId);
    const sport = this.storage.sports.getSportById(sportId);
    // Another player's card needs a profile. The user's own card can do with just the sport, since
    // their level may be known already.
    if (!sport || !(profile || this.isCurrentUser)) return null;
    // A pickleball profile gets the lower section even with no positions and no skills. In other
    // sports such a profile has just the header, with the level in it.
    const isPickleball = sport.key === 'pickleball';
    const hasBottomSection =
      profile && (isPickleball || profile.sportPositionIds.length > 0 || profile.skills.length > 0);
    // The user's own level is in the store before their sport profile has loaded.
    const held = profile
      ? profile.sportLevel
      : sport.levels.find(({ id }) => user.sportsLevelsIds.includes(id));
    // Empty when no level was found, which the header tests before it draws the note.
    const level = held ? levelName(sport, held) : '';
    // `hasBottomSection` can be true only with a profile, so TypeScript accepts `profile` without
    // a check inside that branch.
    return (
      <View style={cardStyle}>
        <Touchable style={styles.head} onPress={this.onSportProfile}>
          <SportDisc sportId={sport.id} size={38} />
          <View style={styles.names}>
            <View style={styles.name}>
              <Text type="section">{sportName(sport)}</Text>
              {profile?.coachProfile?.status === CoachStatus.Active && (
                <SvgIcon
                  name="ico-whistle"
                  size={15}
                  color={Colors.BLUE}
                  label={i18n.s('common:coach.short')}
                />
              )}
            </View>
            {!hasBottomSection && level !== '' && <Text type="note">{level}</Text>}
          </View>
          <SvgIcon name="ico-arrow-right" size={15} color={Colors.DARKGRAY} />
        </Touchable>
        {hasBottomSection && (
          // Facts can be buttons, which a button can't hold. So this is only a larger area for fingers.
          <Pressable {...notFocusable} style={styles.bottom} onPress={this.onSportProfile}>
            <Facts>{this.renderFacts(sport, profile)}</Facts>
            {this.renderSkills(sport, profile)}
            <TrophyRow trophies={profile.trophies} />
          </Pressable>
        )}
      </View>
    );
  }
}

const styles = StyleSheet.create({
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(11),
    paddingVertical: verticalScale(11),
    paddingHorizontal: scale(14),
  },
  names: { flex: 1 },
  name: { flexDirection: 'row', alignItems: 'center', gap: scale(6) },
  bottom: {
    gap: verticalScale(10),
    paddingTop: verticalScale(10),
    paddingBottom: verticalScale(12),
    paddingHorizontal: scale(14),
    borderTopWidth: 1,
    borderTopColor: Colors.WHITEGRAY,
  },
  skills: { flexDirection: 'row', justifyContent: 'space-around', gap: scale(6) },
});
