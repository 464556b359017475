import { CompetitionStage, MAX_LENGTH } from 'contract';
import { action, observable, observableRef } from 'mobx';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { AsyncAction, FormFrame } from '~/components/forms';
import { Button, Colors, OverlayHeader, scale, Text, TextField } from '~/components/ui';
import { editableCopy } from '~/stores/base';
import { type Competition, CompetitionDrawFormat, type CompetitionMatch } from '~/stores/competitions';
import { CompetitionOverlay } from '../../lifecycle/CompetitionOverlay';
import { teamName } from '../card/sides';
import { acceptsExtraMatches } from '../extraMatches';
import { openMatch } from '../links';
import { TeamChoices } from './TeamChoices';

function stageLine(competition: Competition, stage: CompetitionStage): string {
  if (stage === CompetitionStage.Playoff) return i18n.s('matches:stage_round.playoffs_stage');
  if (stage === CompetitionStage.Consolation) return i18n.s('matches:stage_round.consolation_stage');
  const hasPools = competition.drawFormatData.value === CompetitionDrawFormat.PoolPlay;
  return i18n.s(hasPools ? 'matches:stage_round.pool_stage' : 'matches:counts_in_standings');
}

/** Adds a match of the organiser's own to a stage, or changes the name and teams of one. */
export default class AddCompetitionMatchOverlay extends CompetitionOverlay<{
  stage?: string;
  matchId?: string;
}> {
  private readonly matchId = this.route.data.matchId;
  @observable private accessor name = '';
  @observableRef private accessor teamIds: readonly (string | null)[] = [null, null];

  /** The edited match, as it was when the page opened. */
  private copy?: CompetitionMatch;

  private get match(): CompetitionMatch | undefined {
    return this.loader.value?.matches.find(({ id }) => id === this.matchId);
  }

  /** Undefined when the edited match has been deleted. */
  private get stage(): CompetitionStage | undefined {
    if (this.matchId) return this.match?.stage;
    return Object.values(CompetitionStage).find((stage) => String(stage) === this.route.data.stage);
  }

  override async init(): Promise<void> {
    await super.init();
    const { match } = this;
    if (!match) return;
    this.copy = editableCopy(match);
    this.name = match.name ?? '';
    this.teamIds = [match.team1Id, match.team2Id];
  }

  /** A second tap clears the side, and a team leaves the other side when it is chosen here. */
  @action private selectTeam(side: number, teamId: string): void {
    this.teamIds = this.teamIds.map((current, index) => {
      if (current === teamId) return null;
      return index === side ? teamId : current;
    });
  }

  private readonly save = new AsyncAction(async (competition: Competition, stage: CompetitionStage) => {
    const { match: service } = this.stores.services.competitions;
    const name = this.name.trim() || null;
    const [first = null, second = null] = this.teamIds;
    const { copy } = this;
    if (copy) {
      Object.assign(copy, { name, team1Id: first, team2Id: second });
      if ((await service.saveCompetitionMatch(competition.id, copy)).isSuccess) await this.close();
      return;
    }
    const teams = [competition.getTeam(first), competition.getTeam(second)] as const;
    const response = await service.createCompetitionMatch(name, null, competition.id, ...teams, stage, {
      draft: this,
    });
    if (!response.isSuccess) return;
    await this.close();
    openMatch(competition, response.body.id);
  });

  protected renderPage(competition: Competition) {
    const { stage, matchId, teamIds } = this;
    const header = (
      <OverlayHeader
        title={i18n.s(matchId ? 'matches:edit_match' : 'matches:create_match')}
        showBackButton
        onBack={this.close}
      />
    );
    if (!stage || !competition.isUserAdmin || !acceptsExtraMatches(competition, stage))
      return (
        <FormFrame header={header}>
          <Text type="body" color={Colors.RED} align="center">
            {i18n.s('competitions:add_match.invalid_state')}
          </Text>
        </FormFrame>
      );

    const matchup = teamIds
      .map((id) => teamName(competition, competition.getTeam(id)) || i18n.s('CompetitionMatchesPane:tbd'))
      .join(' x ');
    const footer = (
      <View style={styles.footer}>
        <Text size={13} align="center">
          {[stageLine(competition, stage), matchup].filter(Boolean).join('\n')}
        </Text>
        <Button
          fullWidth
          label={i18n.s(matchId ? 'matches:update_match' : 'matches:create_match')}
          {...this.save.button(competition, stage)}
        />
      </View>
    );
    return (
      <FormFrame header={header} footer={footer}>
        <TextField
          label={i18n.s('common:name')}
          maxLength={MAX_LENGTH.name}
          value={this.name}
          placeholder={matchup}
          onChangeText={(name) => (this.name = name)}
        />
        {teamIds.map((teamId, side) => (
          <TeamChoices
            key={side}
            competition={competition}
            title={`${i18n.s('common:team')} ${side + 1}`}
            selectedId={teamId}
            onSelect={(id) => this.selectTeam(side, id)}
          />
        ))}
      </FormFrame>
    );
  }
}

const styles = StyleSheet.create({
  footer: { gap: scale(8) },
});
