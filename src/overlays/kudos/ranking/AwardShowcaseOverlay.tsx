/*
 * Shows one award in a popup: the winner on a ribbon, the community and month, the dimension with
 * its score, and a way to the full ranking. The award is loaded by the id in the route, and
 * `LoaderPane` hands it to the rendering once it is there. Player, community, sport and dimension
 * are then looked up in the stores by the ids the award carries. Each lookup may find nothing, in
 * which case that part is left out or shortened while the rest still shows.
 */
import { AwardRecipientType } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { getMoment } from '~/common/time';
import { BaseOverlay } from '~/components/base';
import { placeOf } from '~/components/communities/communityNames';
import { dimensionName } from '~/components/kudos/dimensionName';
import { LoaderPane } from '~/components/loading';
import { PopupCard } from '~/components/pages';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { Button, Colors, Image, Images, scale, SPORT_ICON_MAP, SvgIcon, Text } from '~/components/ui';
import type { Award } from '~/stores/awards';
import { NavigationPushTypes } from '~/stores/navigation';
import { hasLeaderboard } from '../timeframes';

/** The award for most street cred of a month. Notifications open it. */
export default class AwardShowcaseOverlay extends BaseOverlay<{ awardId: string }> {
  /**
   * The id is read from the route when the load runs, not when the overlay is built.
   */
  private readonly award = new Loader({
    load: () => this.stores.services.awards.loadAwardById(this.route.data.awardId),
  });

  override async init() {
    await this.award.load();
  }

  /**
   * For this award `referenceId` is the dimension and `reference2Id` the month, so sport 7,
   * dimension 12 and month 2024-05 give a uri ending in `/7/12/2024-05`. The `as const` keeps the
   * template literal type, where a plain `string` would lose the shape of the route.
   */
  private openRanking({ sportId, referenceId, reference2Id }: Award) {
    const uri =
      `/overlays/street-creds/kudo-cred-leaderboard-ranking/${sportId}/${referenceId}/${reference2Id}` as const;
    void this.stores.services.navigation.post(uri, null, undefined, NavigationPushTypes.REPLACE_TO_ROOT);
  }

  override template() {
    return (
      <PopupCard label={i18n.s('AwardShowcaseOverlay:most_street_cred_of_the_month')} onClose={this.close}>
        <LoaderPane loader={this.award}>{(award) => this.renderAward(award)}</LoaderPane>
      </PopupCard>
    );
  }

  private renderAward(award: Award) {
    const { communities, sports } = this.storage;
    const { recipientType, recipientId, reference2Id: month } = award;
    // False for a recipient that is not a user and empty for an unknown player; both leave the
    // ribbon without a face and the text without a name. The id is converted because the lookup
    // takes a number.
    const winner =
      recipientType === AwardRecipientType.User &&
      this.stores.states.players.getByUserId(Number(recipientId));
    const community = communities.getById(award.communityId ?? 0);
    const sport = sports.getSportById(award.sportId);
    // The award's reference is converted before the strict comparison with the numeric dimension
    // id. Without a sport there is no dimension either.
    const dimension = sport?.kudo_dimensions.find(({ id }) => id === Number(award.referenceId));
    // An award without data counts as 0 kudos from 0 people. `score` gets no default here, because
    // the kudos count stands in for it below: no score and 5 kudos show 5 crd, while a score of 0
    // stays 0.
    const { num_kudos: kudos = 0, num_users: people = 0, score } = award.data ?? {};
    // The middle of the month is in that month in every time zone.
    const monthName =
      month && getMoment(Date.parse(`${month}-15`)).format(i18n.s('datetime:month_year_format'));
    return (
      <>
        <View style={styles.stage}>
          <Image
            source={Images.congratulationsBg()}
            loadingDisabled
            containStyles={StyleSheet.absoluteFill}
          />
          <Image source={Images.ribbon()} resizeMode="contain" loadingDisabled style={styles.ribbon} />
          {winner && <PlayerAvatar player={winner} size={84} disabled style={styles.winner} />}
        </View>
        <View>
          {winner && winner.hasName && (
            <Text size={20} weight={800} align="center">
              {winner.name}
            </Text>
          )}
          <Text size={14} align="center" role="heading">
            {i18n.s('AwardShowcaseOverlay:most_street_cred_of_the_month')}
          </Text>
          <Text type="note" align="center">
            {[community && placeOf(community.name), monthName].filter(Boolean).join(' - ')}
          </Text>
        </View>
        <View>
          <View style={styles.line}>
            <SvgIcon name={sport && SPORT_ICON_MAP[sport.key]} size={22} color={Colors.BLUE} />
            <Text type="item" style={styles.shrinks}>
              {[dimensionName(sport, dimension), `${i18n.decimal(score ?? kudos)} crd`]
                .filter(Boolean)
                .join(' · ')}
            </Text>
          </View>
          <Text type="note" align="center">
            {i18n.s('AwardShowcaseOverlay:people_given_kudos_skills', { kudos, people })}
          </Text>
        </View>
        {month && hasLeaderboard(month) && (
          <Button label={i18n.s('common:see_leaderboard')} onPress={() => this.openRanking(award)} />
        )}
        <View style={styles.line}>
          <SvgIcon name="ico-zumaro" size={14} />
          <Text type="note">{i18n.s('AwardShowcaseOverlay:powered_by')}</Text>
        </View>
      </>
    );
  }
}

/**
 * The winner has a `top` but no `left`, so it is the stage's `alignItems` that centres it. Its
 * offset belongs to the ribbon's size: change one and the other has to be measured again.
 */
const styles = StyleSheet.create({
  stage: { alignItems: 'center', marginTop: scale(-20), marginHorizontal: scale(-20), paddingTop: scale(16) },
  ribbon: { width: scale(204), height: scale(180) },
  // Centred on the rosette of the ribbon picture.
  winner: { position: 'absolute', top: scale(49) },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: scale(6) },
  shrinks: { flexShrink: 1 },
});
