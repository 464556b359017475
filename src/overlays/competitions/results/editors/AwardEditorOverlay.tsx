/*
 * Gives award editors a form that outlives re-renders: subclasses build it in createForm and draw
 * it in renderForm.
 */
import type { ReactNode } from 'react';
import type { Competition } from '~/stores/competitions';
import { CompetitionOverlay } from '../../lifecycle/CompetitionOverlay';

/** Creates its form once, when the competition and its awards are there. */
export abstract class AwardEditorOverlay<Data extends object, Editor> extends CompetitionOverlay<Data> {
  /**
   * Kept for the overlay's lifetime, so later changes to the competition do not rebuild it and
   * discard input.
   */
  private editor?: Editor;

  protected abstract createForm(competition: Competition): Editor;

  protected abstract renderForm(form: Editor, competition: Competition): ReactNode;

  protected override renderPage(competition: Competition): ReactNode {
    this.editor ??= this.createForm(competition);
    return this.renderForm(this.editor, competition);
  }
}
