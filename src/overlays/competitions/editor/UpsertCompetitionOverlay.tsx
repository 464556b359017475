/*
 * Hosts the competition form for both creating and editing, depending on whether the route has a
 * `competitionId`. `init` obtains a draft and hands it to `start`, which builds the editor; until
 * then `template` shows a loading page. The form changes the draft through that editor, and `save`
 * validates it, sends it and then either closes the overlay or moves on to the match format. The
 * flags `isSaved` and `isClosed` guard against work that finishes or starts too late.
 */
import {
  CompetitionParticipantReferenceType,
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
} from 'contract';
import { observable, observableRef } from 'mobx';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { AsyncAction, BusyArea, showFirstError } from '~/components/forms';
import { LoadingPage } from '~/components/loading/LoadingPage';
import { Colors, OverlayHeader } from '~/components/ui';
import { editableCopy } from '~/stores/base';
import { failureText } from '~/stores/base/failureText';
import { type Competition, competitionRequest } from '~/stores/competitions';
import { NavigationPushTypes } from '~/stores/navigation';
import { CompetitionEditor, fillNewDraft } from './CompetitionEditor';
import { CreateCompetitionTutorial } from './CreateCompetitionTutorial';
import { UpsertCompetitionFormComponent } from './form/UpsertCompetitionFormComponent';

interface RouteData {
  competitionId?: string;
  /** Whom a new competition is for: a hosting club, or a player to invite. */
  context?: 'group' | 'player';
  /**
   * Arrives as text from the route and is converted with `Number` where a club or a user is looked
   * up.
   */
  contextId?: string;
}

/** Creates a competition and leads on to its format, or edits the details of one. */
export default class UpsertCompetitionOverlay extends BaseOverlay<RouteData> {
  /**
   * Null until `start` has run, and it stays null when the competition could not be loaded.
   */
  @observableRef accessor editor: CompetitionEditor | null = null;
  @observable accessor isShowIntroduction = !this.route.data.competitionId;
  /**
   * Set after a successful response and never cleared, so a later run of `save` does nothing.
   */
  private isSaved = false;
  private isClosed = false;

  override async init(): Promise<void> {
    const { states, services } = this.stores;
    const { competitionId, context, contextId } = this.route.data;
    if (!competitionId) {
      const club = context === 'group' ? states.groups.getByGroupId(Number(contextId)) : null;
      return this.start(fillNewDraft(states, services.competitions.generateNewCompetition(), club));
    }
    // A competition already in the store is used without a request. Either way the editor gets a
    // copy, so unsaved changes don't reach the held one.
    const held =
      states.competitions.getCompetitionById(competitionId) ??
      (await services.competitions.competition.loadCompetitionById(competitionId)).model;
    // The overlay may have been destroyed during the request. Going on would overwrite the shared
    // `draftCompetition` with a draft that no form shows.
    if (this.isClosed) return;
    // Without its teams and matches.
    if (held) return this.start(editableCopy(held, competitionRequest(held)));
    services.app.ui.indicateError();
    await this.close();
  }

  override async destroy(): Promise<void> {
    this.isClosed = true;
  }

  private start(draft: Competition): void {
    const { states } = this.stores;
    // The club chooser writes into this one.
    states.competitions.draftCompetition = draft;
    // With a hosting club that has a sport, the flag limits the choice to that sport.
    this.editor = new CompetitionEditor(states, draft, this.route.data.context === 'group');
  }

  /**
   * For a create, what is sent is a new object made from the draft, so the draft itself is passed
   * along as well. Failures are reported here, and they leave `isSaved` false so that the user can
   * try again.
   */
  readonly save = new AsyncAction(async () => {
    if (this.isSaved || !this.editor) return;
    // On null the editor has already turned on the red marks, and what remains is to bring the
    // first error to the user's attention.
    const competition = this.editor.prepareToSave();
    if (!competition) return showFirstError();
    const { app, competitions } = this.stores.services;
    // The error of an earlier attempt would hide the outcome of this one.
    app.ui.cancelIndicate();
    const response = await competitions.competition.saveCompetition(competition, {
      silent: true,
      draft: this.editor?.draft,
    });
    // Ends without a message and without marking the competition as saved.
    if (response.isOutdated) return;
    if (!response.isSuccess) {
      const isLimitTooLow = response.errorCode === 'too_many_teams';
      return app.ui.indicateError(
        isLimitTooLow ? i18n.s('UpsertCompetitionOverlay:too_many_teams') : failureText(response),
      );
    }
    // Must come before `afterCreate`: if the invitation or the navigation fails, the competition
    // exists already, and another press must not create a second one.
    this.isSaved = true;
    if (!this.route.data.competitionId) return this.afterCreate(response.body.id);
    app.ui.indicate(i18n.s('UpsertCompetitionOverlay:competition_updated'));
    await this.close();
  });

  private async afterCreate(id: string): Promise<void> {
    const { competitions, navigation } = this.stores.services;
    const { context, contextId } = this.route.data;
    // The invitation is awaited before leaving the form. A hosting club needs no such step, since
    // the draft already carries it as a reference.
    if (context === 'player')
      await competitions.participant.addParticipant(
        id,
        CompetitionParticipantReferenceType.User,
        Number(contextId),
        CompetitionParticipantStatus.Invited,
        CompetitionParticipantRole.Player,
      );
    // Replaces the form, so that the back key cannot return to it and create a second competition.
    const uri = `/overlays/matches/upsert-match-format/${id}/create-competition`;
    await navigation.postFrom(this, uri, null, NavigationPushTypes.REPLACE);
  }

  override template() {
    const { editor, isShowIntroduction } = this;
    // Closing is possible while loading, which is the case that `isClosed` covers.
    if (!editor) return <LoadingPage onBack={this.close} />;
    const ground = isShowIntroduction ? styles.introduction : styles.form;
    return (
      <View style={[styles.page, ground]}>
        <OverlayHeader
          title={i18n.s(
            editor.isUpdate ? 'UpsertCompetitionOverlay:update_competition' : 'common:create_competition',
          )}
          showBackButton
          onBack={this.close}
          shadow={false}
          bottomBorder={!isShowIntroduction}
          style={ground}
        />
        {isShowIntroduction ? (
          <CreateCompetitionTutorial onShowUpsertForm={() => (this.isShowIntroduction = false)} />
        ) : (
          <BusyArea isBusy={this.save.isBusy} style={styles.page}>
            <UpsertCompetitionFormComponent editor={editor} save={this.save} />
          </BusyArea>
        )}
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  introduction: { backgroundColor: '#FFFAEE' },
  form: { backgroundColor: Colors.WHITE },
});
