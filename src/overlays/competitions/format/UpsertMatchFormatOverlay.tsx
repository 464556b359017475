/*
 * Loads a competition, lets the user edit its format and saves it from a review on top of the
 * page. One `FormatEditor` lives as long as the overlay: the page and the review share it, a
 * reaction feeds it changes from the store, and `save` reads its differences. The way out depends
 * on how the overlay was reached, so skipping, going back and a successful save all go through
 * `leave`.
 */
import { compareStructural, observable, reaction } from 'mobx';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { AsyncAction, SlottedKeyboardAwareScrollView } from '~/components/forms';
import { Colors, OverlayHeader } from '~/components/ui';
import { failureText } from '~/stores/base/failureText';
import { type Competition, formatRecord } from '~/stores/competitions';
import { NavigationPushTypes } from '~/stores/navigation';
import { CompetitionOverlay } from '../lifecycle/CompetitionOverlay';
import { FormatEditor } from './FormatEditor';
import { PreviewBottom } from './review/PreviewBottom';
import { UpsertMatchFormatPreviewModalComponent } from './review/UpsertMatchFormatPreviewModalComponent';
import { DrawFormatChoice } from './settings/DrawFormatChoice';
import { FormatSettings } from './settings/FormatSettings';

/** Sets up or changes how a competition's matches are drawn and ranked. */
export default class UpsertMatchFormatOverlay extends CompetitionOverlay<{ context?: 'create-competition' }> {
  @observable accessor previewModalVisible = false;
  /** Why the last save failed. The review stays open and shows it. */
  @observable accessor failure: string | undefined = undefined;
  /**
   * Missing until the first render with a competition. Changes that arrive earlier need no
   * `follow`, because the editor reads the current record when it is created.
   */
  private editor?: FormatEditor;
  /**
   * Lets a save that outlives the overlay report its failure elsewhere.
   */
  private isClosed = false;
  private stopFollowing?: () => void;

  override async init(): Promise<void> {
    // Set up before the competition is loaded, so that no change is missed in between.
    // `formatRecord` builds a record on each run, and the structural comparison keeps unrelated
    // updates of the competition from triggering `follow`.
    this.stopFollowing = reaction(
      () => {
        const competition = this.stores.states.competitions.getCompetitionById(this.competitionId);
        return competition && formatRecord(competition);
      },
      () => this.editor?.follow(),
      { equals: compareStructural },
    );
    await super.init();
  }

  override async destroy(): Promise<void> {
    this.stopFollowing?.();
    this.isClosed = true;
  }

  /** A competition that was just created has no page beneath this one. */
  readonly leave = async (): Promise<void> => {
    // Only the creation flow replaces the stack with the detail page. In other cases closing
    // reveals the page beneath.
    if (this.route.data.context !== 'create-competition') return this.close();
    const uri = `/overlays/competitions/competition-detail/${this.competitionId}`;
    await this.stores.services.navigation.postFrom(this, uri, null, NavigationPushTypes.REPLACE_TO_ROOT);
  };

  readonly save = new AsyncAction(async (editor: FormatEditor) => {
    const { app, competitions } = this.stores.services;
    // Both sets of changes are read before the first request, so edits or live updates during the
    // wait do not alter what this save sends.
    const { changes, changedStageNames: names } = editor;
    const id = this.competitionId;
    const options = { silent: true };
    this.failure = undefined;
    // The names go first, so that the response to the format already holds them.
    let response = Object.keys(names).length
      ? await competitions.competition.updateCompetitionTheme(id, names, options)
      : null;
    // If the names could not be saved, the format is not sent, and the failure below is that of
    // the names. Without changed names the format goes out at once.
    if (!response || response.isSuccess)
      response = await competitions.match.saveCompetitionMatchFormat(editor.competition, changes, options);
    // An outdated response changes nothing here: no failure is shown and the overlay stays as it
    // is.
    if (response.isOutdated) return;
    if (!response.isSuccess) {
      this.failure = failureText(response);
      // After closing, the review that would show the failure is gone, so the app reports it
      // instead.
      if (this.isClosed) app.ui.indicateError(this.failure);
      return;
    }
    this.previewModalVisible = false;
    // A first setup leaves without a message.
    if (editor.isUpdate) app.ui.indicate(i18n.s('common:updated'));
    await this.leave();
  });

  private readonly onPreview = () => {
    // Clears the reason of an earlier attempt, so that a reopened review does not start with an
    // old failure.
    this.failure = undefined;
    this.previewModalVisible = true;
  };

  protected override renderPage(competition: Competition) {
    // Filled once: a live update must not overwrite what is being edited.
    const editor = (this.editor ??= new FormatEditor(competition));
    return (
      <View style={styles.page}>
        <OverlayHeader
          title={i18n.s(
            `UpsertMatchFormatOverlay:${editor.isUpdate ? 'edit_match_format' : 'setup_match_format'}`,
          )}
          showBackButton
          shadow={false}
          onBack={this.leave}
          buttons={[!editor.isUpdate && { text: i18n.s('common:skip'), action: this.leave }]}
        />
        <SlottedKeyboardAwareScrollView footer={<PreviewBottom editor={editor} onPreview={this.onPreview} />}>
          <DrawFormatChoice editor={editor} />
          <FormatSettings editor={editor} />
        </SlottedKeyboardAwareScrollView>
        <UpsertMatchFormatPreviewModalComponent
          editor={editor}
          visible={this.previewModalVisible}
          failure={this.failure}
          confirm={this.save.button(editor)}
          onClose={() => (this.previewModalVisible = false)}
        />
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
});
