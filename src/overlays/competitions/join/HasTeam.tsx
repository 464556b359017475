/*
 * Replaces the ways to join once the user has an active team. It shows the team's avatar with a
 * check mark, a sentence with the team's name and a link whose action comes from the caller.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { TeamAvatar } from '~/components/competitions/TeamAvatar';
import { Image, Images, LinkButton, scale, Text, verticalScale } from '~/components/ui';
import type { Competition, CompetitionTeam } from '~/stores/competitions';

interface Props {
  competition: Competition;
  team: CompetitionTeam;
  onSeeTeam: () => void;
}

/**
 * The inner View wraps just the avatar and the check mark, so the mark is placed against the
 * avatar's corner and not against the page. A team without a name puts an empty string into the
 * sentence.
 */
export const HasTeam = observer(({ competition, team, onSeeTeam }: Props) => (
  <View style={styles.page}>
    <View>
      <TeamAvatar competition={competition} team={team} size={110} />
      <Image source={Images.check()} loadingDisabled style={styles.check} containStyles={styles.corner} />
    </View>
    <Text size={22} weight={800} align="center" role="heading" style={styles.title}>
      {i18n.s('JoinCompetitionOverlay:has_team_text', { teamName: team.name ?? '' })}
    </Text>
    <LinkButton size={15} label={i18n.s('JoinCompetitionOverlay:see_team')} onPress={onSeeTeam} />
  </View>
));

/**
 * corner places the image's container, while check sizes the image inside it.
 */
const styles = StyleSheet.create({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: scale(24),
    paddingBottom: verticalScale(80),
  },
  corner: { position: 'absolute', right: 0, bottom: 0 },
  check: { width: scale(34), height: scale(34) },
  title: { marginTop: verticalScale(16), marginBottom: verticalScale(4) },
});
