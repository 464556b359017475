/*
 * Puts the join page together and chooses between its two states. A user with an active team sees
 * that team, and anyone else sees the ways to join above the list of teams. One JoinModel connects
 * the parts, so a tap on a card can open the menu and a tap on a choice can open the notes popup.
 */
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, IconButton, scale, TopSpace } from '~/components/ui';
import type { Competition } from '~/stores/competitions';
import { CompetitionOverlay } from '../lifecycle/CompetitionOverlay';
import { FreeAgentNotesModalComponent } from './FreeAgentNotesModalComponent';
import { HasTeam } from './HasTeam';
import { InvitationMenu } from './InvitationMenu';
import { JoinChoices } from './JoinChoices';
import { JoinModel } from './JoinModel';
import { JoinTeamList } from './JoinTeamList';
import { activeTeamOf } from './rules';

export default class JoinCompetitionOverlay extends CompetitionOverlay {
  private model?: JoinModel;

  protected override renderPage(competition: Competition) {
    // Created on the first render and then kept. A new model for each render would lose the typed
    // notes, the open menu and the set of busy teams.
    const model = (this.model ??= new JoinModel(competition, this));
    const team = activeTeamOf(competition);
    // The popup and the menu stand outside the choice between the two states, so they stay mounted
    // when the user gains a team.
    return (
      <View style={styles.page}>
        <TopSpace />
        <View style={styles.bar}>
          <IconButton icon="ico-cancel" size={24} label={i18n.s('common:close')} onPress={this.close} />
        </View>
        {team ? (
          <HasTeam competition={competition} team={team} onSeeTeam={model.showOwnTeam} />
        ) : (
          <>
            <JoinChoices model={model} />
            <JoinTeamList model={model} />
          </>
        )}
        <FreeAgentNotesModalComponent model={model} />
        <InvitationMenu model={model} />
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  bar: { alignItems: 'flex-end', paddingHorizontal: scale(6) },
});
