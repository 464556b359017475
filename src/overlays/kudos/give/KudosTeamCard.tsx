/*
 * Shows one competition team with its podium place, if it has one, and tiles for the members who
 * may be given a kudo. Place and members are derived from the competition on each render, while
 * the picks live in the draft that the tiles read and change. A team with nobody to choose from
 * still gets its card, with a note in place of the tiles.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { TeamAvatar } from '~/components/competitions/TeamAvatar';
import { Card, Image, scale, Text } from '~/components/ui';
import { Trophies } from '~/components/ui/artwork';

import type { Competition, CompetitionTeam } from '~/stores/competitions';
import { CandidateTiles } from './CandidateTiles';
import { podiumPlaces, teamCandidates } from './competitionSections';
import { excludedUserIds } from './excludedUserIds';
import type { KudosDraft } from './KudosDraft';

/**
 * Has one entry for each PodiumPlace, so a place added to that type needs one here. The texts are
 * keys, translated when the card renders.
 */
const PODIUM = {
  1: { textKey: 'GiveCompetitionKudosOverlay:first_place_winner', picture: Trophies.first },
  2: { textKey: 'GiveCompetitionKudosOverlay:second_place_winner', picture: Trophies.second },
  3: { textKey: 'GiveCompetitionKudosOverlay:third_place_winner', picture: Trophies.third },
};

interface Props {
  competition: Competition;
  team: CompetitionTeam;
  draft: KudosDraft;
}

export const KudosTeamCard = observer(({ competition, team, draft }: Props) => {
  // Undefined for a team without a bracket place. Places start at 1, so the check on the next line
  // cannot drop a real one. A team in fourth place gets 3 here, and with it the third-place text
  // and trophy.
  const place = podiumPlaces(competition).get(team.id);
  const podium = place && PODIUM[place];
  // Can be empty for a team that has members: if the user is the sole member of their own team,
  // the exclusion leaves nobody.
  const candidates = teamCandidates(competition, [team], excludedUserIds());
  return (
    <Card style={styles.card}>
      <View style={styles.header}>
        <TeamAvatar competition={competition} team={team} size={38} />
        <View style={styles.names}>
          <Text type="item" numberOfLines={1}>
            {team.name}
          </Text>
          {podium && <Text type="note">{i18n.s(podium.textKey)}</Text>}
        </View>
        {podium && (
          <Image source={podium.picture()} resizeMode="contain" loadingDisabled style={styles.trophy} />
        )}
      </View>
      {candidates.length ? (
        <CandidateTiles draft={draft} candidates={candidates} />
      ) : (
        <Text type="note" style={styles.empty}>
          {i18n.s(
            team.id === competition.userTeam?.id
              ? 'GiveCompetitionKudosOverlay:your_team_has_no_members'
              : 'GiveCompetitionKudosOverlay:no_team_members',
          )}
        </Text>
      )}
    </Card>
  );
});

const styles = StyleSheet.create({
  card: { marginHorizontal: scale(12), marginBottom: scale(12), paddingVertical: scale(12) },
  header: { flexDirection: 'row', alignItems: 'center', gap: scale(10), paddingHorizontal: scale(12) },
  names: { flex: 1 },
  trophy: { width: scale(54), height: scale(46) },
  empty: { paddingHorizontal: scale(12), paddingTop: scale(8) },
});
