/*
 * Draws the user's status line, or a grey "sending" line while an answer is on its way.
 */
import { observer } from 'mobx-react-lite';
import type { ComponentProps } from 'react';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { StatusLine } from '~/components/details/FooterParts';
import type { Meet } from '~/stores/meets';

interface Props extends Partial<ComponentProps<typeof StatusLine>> {
  meet: Meet;
}

/** The user's status in the meet, once the server has confirmed it. */
export const AnswerStatus = observer(({ meet, text, ...look }: Props) => {
  // Only isBeside is carried over, so the line keeps its place in the layout but drops the look of
  // the old status.
  if (meet.isSendingAnswer)
    return <StatusLine text={i18n.s('common:sending')} dot={Colors.GRAY} isBeside={look.isBeside} />;
  return text === undefined ? null : <StatusLine text={text} {...look} />;
});
