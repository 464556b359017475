import { CompetitionTeamStatus, MAX_LENGTH } from 'contract';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { CountedField, FormFrame } from '~/components/forms';
import { UnavailablePageSharedComponent } from '~/components/pages';
import { Button, OverlayHeader, Text, TextField, verticalScale } from '~/components/ui';
import type { Competition } from '~/stores/competitions';
import { revealCompetition } from '../../detail/links';
import { CompetitionOverlay } from '../../lifecycle/CompetitionOverlay';
import { DraftMembers } from './DraftMembers';
import { PictureButton } from './PictureButton';
import { TeamEditor } from './TeamEditor';

/** The contexts differ only for an organiser, who joins the new team in "create" and stays out of it in "reserve". */
export default class UpsertCompetitionTeamOverlay extends CompetitionOverlay<{
  context: string;
  teamId?: string;
}> {
  private editor?: TeamEditor;

  protected override renderPage(competition: Competition) {
    const { context, teamId } = this.route.data;
    const team = teamId ? competition.getTeam(teamId) : undefined;
    if (teamId && !team) return <UnavailablePageSharedComponent onBack={this.close} />;
    const editor = (this.editor ??= new TeamEditor(competition, {
      team,
      isJoining: context === 'create',
      onSaved: () => this.finish(competition),
    }));
    const { form, isUpdate } = editor;
    const title = i18n.s(
      isUpdate
        ? 'CompetitionDetailParticipantsComponent:edit_team'
        : 'CompetitionDetailOverlay:create_a_team',
    );
    return (
      <FormFrame
        header={<OverlayHeader title={title} shadow={false} showBackButton onBack={this.close} />}
        footer={this.renderFooter(editor)}
      >
        <PictureButton picture={editor.picture} onPress={editor.pickPicture} />
        <TextField
          label={i18n.s('UpsertCompetitionTeamOverlay:team_name')}
          placeholder={i18n.s('UpsertCompetitionTeamOverlay:enter_team_name')}
          maxLength={MAX_LENGTH.name}
          {...form.text('name')}
        />
        <CountedField
          label={i18n.s('UpsertCompetitionTeamOverlay:team_description')}
          placeholder={i18n.s('UpsertCompetitionTeamOverlay:team_description_placeholder')}
          maxLength={MAX_LENGTH.teamDescription}
          multiline
          {...form.text('description')}
        />
        {editor.picksMembers && <DraftMembers competition={competition} onAdd={editor.pickMembers} />}
      </FormFrame>
    );
  }

  /** The list of confirmed teams would not show a team that an organiser has just set up. */
  private async finish({ id, isUserAdmin }: Competition): Promise<void> {
    if (isUserAdmin && this.route.data.context === 'reserve')
      await revealCompetition(this, id, 'participants', 'teams_pending');
    await this.close();
  }

  private renderFooter({ form, isUpdate, competition: { userTeam, isUserAdmin } }: TeamEditor) {
    const replacesTeam = !isUpdate && !isUserAdmin && userTeam?.status === CompetitionTeamStatus.Withdrawn;
    return (
      <>
        <Button
          label={i18n.s(isUpdate ? 'common:update' : 'common:create')}
          type={form.isValid ? 'blue' : 'disable'}
          {...form.button()}
        />
        {replacesTeam && (
          <Text type="note" align="center" style={styles.note}>
            {i18n.s('UpsertCompetitionTeamOverlay:create_new_team_remove_old_team', {
              teamName: userTeam.name ?? '',
            })}
          </Text>
        )}
      </>
    );
  }
}

const styles = StyleSheet.create({ note: { marginTop: verticalScale(8) } });
