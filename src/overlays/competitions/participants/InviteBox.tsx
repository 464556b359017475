/*
 * Prompts an organiser to invite or reserve, with wording that depends on whether players or teams
 * enter. Inviting opens the friends page for the competition, while reserving needs the whole
 * model because it may open a sheet or switch to the pending list.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { Button, Footer, scale, Text } from '~/components/ui';
import { inviteFriends, reserve } from './adding';
import type { ParticipantsModel } from './ParticipantsModel';

/** Replaces an organiser's footer while places can be filled. */
export const InviteBox = observer(({ model }: { model: ParticipantsModel }) => (
  <Footer style={styles.box}>
    <Text size={12} style={styles.prompt}>
      {i18n.s(
        model.competition.isSinglePlayer
          ? 'CompetitionDetailParticipantsComponent:invite_or_reserve_player'
          : 'CompetitionDetailParticipantsComponent:invite_or_reserve_team',
      )}
    </Text>
    <Button
      size="sm"
      type="blue-stroke"
      label={i18n.s('MeetDetailParticipantsComponent:reserve')}
      onPress={() => reserve(model)}
    />
    <Button size="sm" label={i18n.s('groups:invite')} onPress={() => inviteFriends(model.competition)} />
  </Footer>
));

/**
 * The prompt takes the width left over by the buttons, so long translations wrap instead of
 * pushing them out.
 */
const styles = StyleSheet.create({
  box: { flexDirection: 'row', alignItems: 'center', gap: scale(8) },
  prompt: { flex: 1 },
});
