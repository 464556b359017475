import type { ComponentProps } from 'react';
import i18n from '~/common/i18n';
import { IconButton } from './IconButton';

/** The back arrow of a page that renders its own header. */
export const BackButton = (props: Omit<ComponentProps<typeof IconButton>, 'icon' | 'label'>) => (
  <IconButton icon="ico-long-left-arrow" label={i18n.s('kit:back')} {...props} />
);
