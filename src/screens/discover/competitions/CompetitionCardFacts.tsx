/*
 * Turns a competition into the card's two columns: the start date on the left, and the headline
 * and facts on the right. The headline comes from `cardHeadline` and depends on the current time,
 * while the rest is read from the competition. Cancelling reduces the body to date, headline and
 * place.
 */
import { CompetitionStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { clock, getCurrentTimestamp, getMoment, isToday } from '~/common/time';
import { Colors, type IconName, Image, Images, scale, SvgIcon, Text } from '~/components/ui';
import type { Competition } from '~/stores/competitions';
import { levelName } from '~/components/sports/sportNames';
import { cardHeadline } from './cardStatus';

/**
 * A level needs its sport to have a name, so it is dropped without one. A competition with only a
 * gender gives one tag. The texts are also the React keys.
 */
const tagsOf = ({ ageGroup, gender, minSportLevel, sport }: Competition) =>
  [
    sport && minSportLevel && levelName(sport, minSportLevel),
    gender && i18n.s(`common:gender.${gender}`),
    ageGroup && i18n.s(`common:age.${ageGroup}`),
  ].filter((tag) => tag);

/** The body of the large competition card: date, registration, place, entries and restrictions. */
export const CompetitionCardFacts = observer(({ competition }: { competition: Competition }) => {
  const { community, confirmedTeams, drawFormatData, isSinglePlayer, location, startDateTime } = competition;
  const isCancelled = competition.status === CompetitionStatus.Cancelled;
  // The start is in seconds and the moment takes milliseconds, so 1,700,000,000 becomes
  // 1,700,000,000,000. The community's time zone sets the date shown, and without a community or a
  // start there is no date.
  const start = community && startDateTime ? getMoment(startDateTime * 1000, community.timezone) : null;
  const startsToday = start !== null && isToday(start);
  // The timestamp is read inside the callback, so each evaluation uses the current time and not
  // one kept from an earlier render.
  const headline = clock.follow(() => cardHeadline(competition, getCurrentTimestamp()));
  // Only the wording differs. The number is the length of `confirmedTeams` in both cases, so eight
  // entries in a singles competition read as eight players.
  const confirmed = isSinglePlayer
    ? 'CompetitionCard:num_confirmed_players'
    : 'CompetitionCard:num_confirmed_teams';
  // On the day itself the word for today replaces the formatted date, in blue. A place with an
  // empty name reads "to be determined", because `||` rejects the empty string as well as a
  // missing one.
  return (
    <View style={styles.body}>
      <View style={styles.left}>
        {!isCancelled && (
          <Image
            source={Images.competitionTrophy()}
            resizeMode="contain"
            loadingDisabled
            style={styles.trophy}
          />
        )}
        <Text size={12} weight={800} align="center" color={startsToday ? Colors.BLUE : Colors.BLACK}>
          {startsToday ? i18n.s('datetime:today') : start?.format(i18n.s('CompetitionCard:format_datetime'))}
        </Text>
      </View>
      <View style={styles.right}>
        {headline && (
          <Text size={13} weight={700} color={headline.color}>
            {headline.text}
          </Text>
        )}
        <Fact icon="ico-map-pin" text={location?.name || i18n.s('common:to_be_determined')} />
        {!isCancelled && (
          <>
            <Fact icon="ico-bibs" text={i18n.s(confirmed, { num: confirmedTeams.length })} />
            {drawFormatData.icon && drawFormatData.formatValue ? (
              <Fact icon={drawFormatData.icon} text={drawFormatData.formatValue} />
            ) : null}
            <View style={styles.tags}>
              {tagsOf(competition).map((tag) => (
                <Text key={tag} type="badge" color={Colors.DARKGRAY} style={styles.tag}>
                  {tag}
                </Text>
              ))}
            </View>
          </>
        )}
      </View>
    </View>
  );
});

/**
 * It can be declared below its user because it is only looked up when the card renders, after the
 * module has run.
 */
const Fact = ({ icon, text }: { icon: IconName; text: string }) => (
  <View style={styles.fact}>
    <SvgIcon name={icon} size={14} color={Colors.DARKGRAY} />
    <Text type="note" numberOfLines={1} style={styles.factText}>
      {text}
    </Text>
  </View>
);

/**
 * The left column has a fixed width, so the facts of different cards line up. `factText` takes the
 * remaining width, and a long text is cut to one line there.
 */
const styles = StyleSheet.create({
  body: { flexDirection: 'row', gap: scale(12), padding: scale(12) },
  left: { width: scale(56), alignItems: 'center', gap: scale(2) },
  trophy: { width: scale(44), height: scale(44) },
  right: { flex: 1, gap: scale(3) },
  fact: { flexDirection: 'row', alignItems: 'center', gap: scale(5) },
  factText: { flex: 1 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: scale(5), marginTop: scale(2) },
  tag: {
    paddingHorizontal: scale(8),
    paddingVertical: scale(2),
    borderRadius: scale(10),
    overflow: 'hidden',
    backgroundColor: Colors.WHITEGRAY,
  },
});
