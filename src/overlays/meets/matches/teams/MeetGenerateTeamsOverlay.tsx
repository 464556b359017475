/*
 * Runs the two steps of making teams for one meet. A model is created along with the overlay, and
 * whether it has teams decides between the options and the preview. Both screens report a pressed
 * player through the same handler, which opens one shared sheet. Saving sends the result to the
 * server, tells the participants list to sort by teams and closes the overlay.
 */
import { observable, observableRef } from 'mobx';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { AsyncAction } from '~/components/forms';
import { OverlayHeader } from '~/components/ui';
import { ForceTeamsSheet } from './ForceTeamsSheet';
import { GenerateTeams } from './GenerateTeams';
import { GenerateTeamsModel } from './GenerateTeamsModel';
import type { PlayerDraft } from './PlayerDraft';
import { PreviewTeams } from './PreviewTeams';

/** Splits a meet's players into balanced teams. Nothing reaches the meet before Confirm. */
export default class MeetGenerateTeamsOverlay extends BaseOverlay<{ meetId: string }> {
  private readonly meet = this.stores.states.meets.getByMeetId(Number(this.route.data.meetId));
  /**
   * Missing when the meet is not in the store; the template then shows just a header with a way
   * back.
   */
  private readonly model = this.meet && new GenerateTeamsModel(this.meet);
  /** Kept after the sheet closes, so that it has content while it slides out. */
  @observableRef private accessor selected: PlayerDraft | null = null;
  @observable private accessor isSheetOpen = false;

  private readonly save = new AsyncAction(
    async ({ meet, assignment, blindTeamsTime }: GenerateTeamsModel) => {
      const { isSuccess } = await this.stores.services.meets.meet.saveTeams(
        meet.id,
        assignment,
        blindTeamsTime,
      );
      // On failure the overlay stays open with the preview untouched, so the host can try again.
      if (!isSuccess) return;
      void this.stores.states.app.bus.emit(`meets/${meet.id}/participants`, { action: 'sort_by_teams' });
      await this.close();
    },
  );

  /**
   * Sets the player first, so that the sheet has its content when it opens.
   */
  private readonly onSelect = (draft: PlayerDraft) => {
    this.selected = draft;
    this.isSheetOpen = true;
  };

  override template() {
    const { model, selected } = this;
    if (!model)
      return <OverlayHeader title={i18n.s('matches:generate_teams')} showBackButton onBack={this.close} />;
    // The sheet sits beside the two screens and not inside them, so it works the same way over
    // either.
    return (
      <>
        {model.teams ? (
          <PreviewTeams model={model} onSelect={this.onSelect} save={this.save} />
        ) : (
          <GenerateTeams model={model} onSelect={this.onSelect} onBack={this.close} />
        )}
        {selected && (
          <ForceTeamsSheet
            model={model}
            draft={selected}
            visible={this.isSheetOpen}
            onClose={() => (this.isSheetOpen = false)}
          />
        )}
      </>
    );
  }
}
