import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { LinkButton, scale, Text } from '~/components/ui';
import type { Competition } from '~/stores/competitions';
import { inviteToOwnTeam } from '../adding';
import { recruitingVacancy } from '../people';

/** Tells the captain how many players the team still needs or has room for. */
export const RecruitLine = observer(({ competition }: { competition: Competition }) => {
  const vacancy = recruitingVacancy(competition);
  if (!vacancy) return null;
  const key = vacancy.isShort
    ? 'CompetitionDetailFooterComponent:this_team_needs_more_players'
    : 'CompetitionDetailFooterComponent:this_team_has_more_spots_remaining';
  return (
    <View style={styles.line}>
      <Text type="body" size={13}>{`${i18n.s(key, { num: vacancy.num })}.`}</Text>
      <LinkButton
        label={i18n.s('CompetitionDetailParticipantsComponent:recruit_now')}
        onPress={() => inviteToOwnTeam(competition)}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: scale(4),
    paddingHorizontal: scale(16),
    paddingTop: scale(8),
  },
});
