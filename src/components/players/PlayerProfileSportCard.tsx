import { CoachStatus, KudoDimensionType, type Sport } from 'contract';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { cardStyle, SvgIcon, Text, Touchable } from '~/components/ui';
import type { PlayerSportProfile } from '~/stores/players';
import { SportDisc } from '../sports/SportDisc';
import { levelName, positionName, sportName } from '../sports/sportNames';
import { DuprRatings } from './DuprRatings';
import { Fact, Facts } from './Fact';
import { TrophyRow } from './TrophyRow';

interface Props {
  userId: number;
  sportId: number;
  /** Takes the place of opening the player's page of this sport. */
  onPress?: () => void;
}

const SHOWN_SKILLS = 3;

/** How somebody plays one sport. */
export class PlayerProfileSportCard extends BaseComponent<Props> {
  override componentName = 'PlayerProfileSportCard';

  private get isCurrentUser(): boolean {
    return this.props.userId === this.stores.states.user.userId;
  }

  private readonly onSportProfile = () => {
    const { userId, sportId, onPress } = this.props;
    const { ads, navigation } = this.stores.services;
    if (onPress) onPress();
    else
      ads.thirdParty.showTransitionMREC(() =>
        navigation.post(`/overlays/players/${userId}/sports/${sportId}`),
      );
  };

  private readonly onEdit = () =>
    this.stores.services.navigation.post(`/overlays/manage-sport-levels/${this.props.sportId}/account`);

  private readonly onConnectDUPR = () => this.stores.services.navigation.post('/overlays/dupr/connect');

  private renderDupr({ ratings }: PlayerSportProfile) {
    if (ratings.dupr?.duprId) return <DuprRatings {...ratings.dupr} />;
    return this.isCurrentUser ? (
      <Fact label="DUPR" value={i18n.s('common:connect')} onPress={this.onConnectDUPR} />
    ) : (
      <Fact label="DUPR" value={i18n.s('common:not_connected')} color={Colors.RED} />
    );
  }

  private renderPositions(sport: Sport, { sportPositions }: PlayerSportProfile) {
    const label = i18n.s('common:sport_positions');
    if (sportPositions.length) {
      const names = sportPositions.map((position) => positionName(sport, position));
      return <Fact label={label} value={names.join(', ')} />;
    }
    if (!sport.positions.length || !this.isCurrentUser) return null;
    return <Fact label={label} value={`+ ${i18n.s('common:add')}`} onPress={this.onEdit} />;
  }

  private renderSkills(sport: Sport, { skills }: PlayerSportProfile) {
    const shown = sport.kudo_dimensions.filter(
      ({ type, key }) => type === KudoDimensionType.Technical || key === 'leadership',
    );
    const known = new Map(shown.map((dimension) => [dimension.id, dimension]));
    const best = skills.filter(({ kudoDimensionId }) => known.has(kudoDimensionId)).slice(0, SHOWN_SKILLS);
    if (!best.length) return null;
    return (
      <View style={styles.skills}>
        {best.map(({ kudoDimensionId, streetCredValue }) => (
          <View key={kudoDimensionId} style={styles.skill}>
            <Text size={11}>
              {i18n.s(`sports:${sport.key}.kudo_dimensions.${known.get(kudoDimensionId)!.key}`)}{' '}
              <Text size={11} weight={700} color={Colors.BLUE}>
                {streetCredValue}
              </Text>
            </Text>
          </View>
        ))}
      </View>
    );
  }

  override template({ userId, sportId }: Props) {
    const { players, user } = this.stores.states;
    const profile = players.getByUserId(userId)?.sports.find((held) => held.sportId === sportId);
    const sport = this.storage.sports.getSportById(sportId);
    if (!sport || !(profile || this.isCurrentUser)) return null;
    const isPickleball = sport.key === 'pickleball';
    const hasBottomSection =
      profile && (isPickleball || profile.sportPositionIds.length > 0 || profile.skills.length > 0);
    // People's own levels are known before the server has told of their profile.
    const held = profile
      ? profile.sportLevel
      : sport.levels.find(({ id }) => user.sportsLevelsIds.includes(id));
    const level = held ? levelName(sport, held) : '';
    return (
      <Touchable style={cardStyle} onPress={this.onSportProfile}>
        <View style={styles.head}>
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
        </View>
        {hasBottomSection && (
          <View style={styles.bottom}>
            <Facts>
              {isPickleball && this.renderDupr(profile)}
              <Fact label={i18n.s('common:self_rating')} value={level} />
              {this.renderPositions(sport, profile)}
            </Facts>
            {this.renderSkills(sport, profile)}
            <TrophyRow trophies={profile.trophies} />
          </View>
        )}
      </Touchable>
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
  skills: { flexDirection: 'row', flexWrap: 'wrap', gap: scale(6) },
  skill: {
    paddingVertical: scale(4),
    paddingHorizontal: scale(10),
    borderRadius: scale(24),
    backgroundColor: Colors.LIGHTBLUE,
  },
});
