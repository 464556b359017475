/*
 * Shows a player's kudos for one dimension at a time, with tabs for the dimensions and action
 * sheets for the sport and the timeframe. The selected dimension id is the central state: the
 * sport is looked up from it, and the figures are picked from the loaded list by it. Changing the
 * sport or the tab therefore only renders again, while a new timeframe goes through the loader.
 */
import type { Sport } from 'contract';
import { observable } from 'mobx';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { dimensionName } from '~/components/kudos/dimensionName';
import { LoaderPane } from '~/components/loading';
import { PopupCard } from '~/components/pages';
import { openPlayer } from '~/components/players/openPlayer';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { levelName, sportName } from '~/components/sports/sportNames';
import {
  Colors,
  EmptyState,
  Images,
  scale,
  SPORT_ICON_MAP,
  SvgIcon,
  Tabs,
  Text,
  Touchable,
  TransitionConfig,
  TransitionTypes,
} from '~/components/ui';
import type { UserKudo } from '~/stores/kudos';
import type { Player } from '~/stores/players';
import { Cred } from '../Cred';
import { DropdownButton } from '../DropdownButton';
import { TimeframeLoader } from '../TimeframeLoader';
import { KudoGivers } from './KudoGivers';

/** One player's street cred. A response covers every sport and dimension, so only a new timeframe loads again. */
export default class UserKudosSummaryOverlay extends BaseOverlay<{
  userId: string;
  kudoDimensionId: string;
  timeframe: string;
}> {
  override transitionIn = new TransitionConfig(TransitionTypes.SLIDE_IN_UP);
  override transitionOut = new TransitionConfig(TransitionTypes.SLIDE_OUT_DOWN);
  /**
   * Route values are strings, and the stores and comparisons below work with numbers.
   */
  private readonly userId = Number(this.route.data.userId);
  /**
   * Starts at the dimension of the route. No sport is stored beside it, so the two can't disagree.
   */
  @observable private accessor dimensionId = Number(this.route.data.kudoDimensionId);

  /**
   * The loader starts with the timeframe of the route, so the first load already matches the
   * screen that led here.
   */
  private readonly userKudos = new TimeframeLoader<readonly UserKudo[]>(
    (timeframe) => this.stores.services.kudos.loadUserKudosByUser(this.userId, timeframe),
    this.route.data.timeframe,
  );

  override async init() {
    await this.userKudos.load();
  }

  /**
   * Offers the player's sports, the sport the overlay was opened with and the one shown now. For a
   * player with sport 2 whose overlay was opened at sport 43 and still shows it, the ids 2, 43, 43
   * become 2 and 43.
   */
  private chooseSport(player: Player, shown: Sport) {
    const { sports } = this.storage;
    // Reads the route and not the current dimension, so the sport of the first view stays on offer
    // after a switch, even if the player doesn't have it.
    const first = sports.getSportByKudoDimension(Number(this.route.data.kudoDimensionId)) ?? shown;
    const offered = sports.getSportsByIds([...new Set([...player.sportIds, first.id, shown.id])]);
    // The filter drops ids without a known sport and sports without dimensions. The action below
    // relies on this when it takes the first dimension with `!`.
    this.stores.services.app.ui.showActionSheet({
      title: i18n.s('common:sports'),
      options: offered
        .filter((sport): sport is Sport => Boolean(sport?.kudo_dimensions.length))
        .map((sport) => ({
          text: sportName(sport),
          icon: SPORT_ICON_MAP[sport.key],
          selected: sport.id === shown.id,
          delay: 0,
          // Another sport starts at its first dimension. Choosing the one already shown changes
          // nothing, so the open tab is kept.
          action: () => {
            if (sport.id !== shown.id) this.dimensionId = sport.kudo_dimensions[0]!.id;
          },
        })),
    });
  }

  /**
   * The method `select` is taken off the loader and called on its own, so it has to work without
   * `this`.
   */
  private readonly chooseTimeframe = () => {
    const { select, timeframe, timeframes } = this.userKudos;
    this.stores.services.app.ui.showActionSheet({
      title: i18n.s('stats:street_cred'),
      options: timeframes.map(({ label, value }) => ({
        text: label,
        selected: value === timeframe.value,
        delay: 0,
        action: () => select(value),
      })),
    });
  };

  override template() {
    // Both lookups can fail, for a player who isn't in the store or a dimension of no known sport.
    // The whole card then shows the unavailable state.
    const player = this.stores.states.players.getByUserId(this.userId);
    const sport = this.storage.sports.getSportByKudoDimension(this.dimensionId);
    return (
      <PopupCard label={i18n.s('stats:street_cred')} onClose={this.close}>
        {player && sport ? (
          <>
            {this.renderPlayer(player, sport)}
            <View style={styles.dimensions}>
              <Tabs
                tabs={sport.kudo_dimensions.map((dimension) => ({
                  key: String(dimension.id),
                  label: dimensionName(sport, dimension),
                }))}
                active={String(this.dimensionId)}
                color={Colors.GREEN}
                onSelect={(id) => (this.dimensionId = Number(id))}
              />
            </View>
            {this.renderFigures(player, sport)}
          </>
        ) : (
          <EmptyState picture={Images._404()} title={i18n.s('UnavailablePageSharedComponent:title')} />
        )}
      </PopupCard>
    );
  }

  private renderPlayer(player: Player, sport: Sport) {
    // Takes the first level of this sport that is among the player's level ids, which cover
    // several sports. Without a match the line is left out.
    const level = sport.levels.find(({ id }) => player.sportLevelIds.includes(id));
    return (
      <View style={styles.row}>
        <Touchable onPress={() => openPlayer(this.userId)} style={[styles.row, styles.wide]}>
          <View aria-hidden>
            <PlayerAvatar player={player} size={52} disabled />
          </View>
          <View style={styles.wide}>
            <Text type="section" numberOfLines={2}>
              {player.name}
            </Text>
            {level && <Text type="note">{levelName(sport, level)}</Text>}
          </View>
        </Touchable>
        <DropdownButton label={sportName(sport)} onPress={() => this.chooseSport(player, sport)}>
          <SvgIcon name={SPORT_ICON_MAP[sport.key]} size={20} />
        </DropdownButton>
      </View>
    );
  }

  private renderFigures(player: Player, sport: Sport) {
    // The entry is looked up outside the pane because the score stands next to the timeframe
    // button, above it. It is undefined before the first value arrives and when the response has
    // no entry for this dimension; the pane then shows the empty state, as it does for an entry
    // without sources.
    const { timeframe, value } = this.userKudos;
    const userKudo = value?.find(({ kudoDimensionId }) => kudoDimensionId === this.dimensionId);
    const kudoDimension = dimensionName(
      sport,
      this.storage.sports.getKudoDimensionById(this.dimensionId),
    ).toLowerCase();
    return (
      <>
        <View style={styles.row}>
          <DropdownButton onPress={this.chooseTimeframe}>
            <Text size={14} weight={700}>
              {timeframe.label}
            </Text>
          </DropdownButton>
          {userKudo && <Cred score={userKudo.score} size={24} />}
        </View>
        <LoaderPane loader={this.userKudos}>
          {() => (
            <>
              {userKudo?.sources.length ? (
                <KudoGivers userKudo={userKudo} />
              ) : (
                <EmptyState
                  picture={Images.ribbon()}
                  pictureWidth={100}
                  title={i18n.s('UserKudosSummaryOverlay:empty_kudos', {
                    userName: player.name,
                    kudoDimension,
                  })}
                />
              )}
              {timeframe.includesToday && (
                <Text type="note" align="center">
                  {i18n.s('UserKudosSummaryOverlay:updated_daily')}
                </Text>
              )}
            </>
          )}
        </LoaderPane>
      </>
    );
  }
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: scale(12) },
  wide: { flex: 1 },
  dimensions: { marginHorizontal: scale(-20), borderBottomWidth: 1, borderBottomColor: Colors.LIGHTERGRAY },
});
