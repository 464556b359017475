/*
 * Renders the picture and the name of one side of a match, as two components because the card
 * places them in separate rows. Both take the same props and keep their half of the width when the
 * team is null. `pos` mirrors the right side, so that the two teams face each other across the
 * scores. Names missing from the summary are looked up in the player store.
 */
import { CompetitionMatchTeamStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { TeamBib } from '~/components/participants/TeamBib';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { Colors, Image, scale, SvgIcon, Text } from '~/components/ui';
import stores from '~/stores';
import { discUrl } from '~/stores/media';
import type { MatchSummary, MatchSummaryTeam } from '~/stores/statistics';

interface Props {
  match: MatchSummary;
  team: MatchSummaryTeam | null;
  isWinner: boolean;
  pos: 'left' | 'right';
}

/** A meet team of one or two is known by its players, a larger one by its color. */
function summaryTeamName({ meetId, competitionId }: MatchSummary, team: MatchSummaryTeam): string {
  // The name of a meet team is a translation key; the raw name is used if the translation is
  // empty.
  if (team.name && meetId && team.players.length > 2) return i18n.s(`teams:${team.name}`) || team.name;
  // A competition team without a name falls through to its players.
  if (team.name && competitionId) return team.name;
  // A name in the summary comes before the one in the store. Players with neither are dropped, so
  // no stray comma remains.
  return team.players
    .map(({ name, userId }) => name || stores.states.players.getByUserId(userId)?.name)
    .filter(Boolean)
    .join(',\n');
}

/**
 * The first that applies is shown: the team's image, the bib of a named meet team, the avatars of
 * one or two players, or a generic icon. A named meet team of two therefore has a bib here, though
 * its caption lists the players.
 */
const Picture = observer(({ match, team, pos }: Omit<Props, 'isWinner'> & { team: MatchSummaryTeam }) => {
  const { imageUrl, name, players } = team;
  const hasBib = Boolean(name && match.meetId);
  if (!imageUrl && !hasBib && (players.length === 1 || players.length === 2))
    return players.map(({ userId, plusOne }, place) => (
      <PlayerAvatar
        key={place}
        userId={userId}
        plusOne={plusOne}
        size={24}
        disabled
        style={place > 0 && (pos === 'left' ? styles.overlapLeft : styles.overlapRight)}
      />
    ));
  // The user's own small picture is added next to the team's if they are one of its players.
  // Avatars returned above do not need it, as they already show each player.
  const { user } = stores.states;
  return (
    <>
      {imageUrl ? (
        <Image source={discUrl(imageUrl, 26)} loadingDisabled containStyles={styles.disc} />
      ) : hasBib ? (
        <TeamBib teamId={name} align={pos} size={26} />
      ) : (
        <View style={styles.disc}>
          <SvgIcon name="ico-bibs" size={14} color={Colors.DARKGRAY} />
        </View>
      )}
      {user.imageUrl && players.some(({ userId }) => userId === user.userId) ? (
        <Image source={discUrl(user.imageUrl, 16)} loadingDisabled containStyles={styles.own} />
      ) : null}
    </>
  );
});

/** One side's picture. The loser's fades. */
export const SummaryMatchCardPicture = ({ match, team, isWinner, pos }: Props) => (
  <View aria-hidden style={[styles.side, styles[pos], !isWinner && styles.faded]}>
    {team && <Picture match={match} team={team} pos={pos} />}
  </View>
);

/** One side's name. The loser's turns grey instead of fading, to stay readable. */
export const SummaryMatchCardTeam = observer(({ match, team, isWinner, pos }: Props) => (
  <View style={styles.side}>
    {team && (
      <Text
        size={9.5}
        weight={isWinner ? 700 : 500}
        color={isWinner ? Colors.BLACK : Colors.MEDIUMGRAY}
        align={pos}
        numberOfLines={4}
      >
        {summaryTeamName(match, team)}
      </Text>
    )}
    {team?.status === CompetitionMatchTeamStatus.Forfeit && (
      <Text size={9.5} weight={700} color={Colors.RED} align={pos}>
        {i18n.s('matches:forfeited')}
      </Text>
    )}
  </View>
));

/**
 * `row-reverse` puts the first picture of the right side at the outer edge, so its overlap needs a
 * right margin instead of a left one. The own picture has negative margins on both sides and thus
 * overlaps the disc in either direction.
 */
const styles = StyleSheet.create({
  side: { flex: 1 },
  left: { flexDirection: 'row' },
  right: { flexDirection: 'row-reverse' },
  faded: { opacity: 0.4 },
  overlapLeft: { marginLeft: scale(-10) },
  overlapRight: { marginRight: scale(-10) },
  disc: {
    width: scale(26),
    height: scale(26),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(13),
    backgroundColor: Colors.LIGHTERGRAY,
  },
  own: {
    width: scale(16),
    height: scale(16),
    alignSelf: 'flex-end',
    marginHorizontal: scale(-8),
    borderRadius: scale(8),
  },
});
