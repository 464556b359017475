import type { PromptButton, PromptOptions } from '~/stores/app';

/** A prompt without a title uses its body's opening question as the title: "Leave this meet? Your spot…". */
export function promptTexts({ title, body }: PromptOptions): { title?: string; body?: string } {
  const [, question, rest] = (!title && body?.match(/^([^.!?\n]*[^.!?\s]\?)(?:\s+(.*))?$/s)) || [];
  return question ? { title: question, body: rest } : { title: title || undefined, body };
}

/** The button that has the focus at first, and that Escape presses. */
export const cancelButton = (buttons: PromptButton[]): PromptButton | undefined =>
  buttons.find(({ isCancel }) => isCancel) ?? buttons.find(({ action }) => !action) ?? buttons[0];
