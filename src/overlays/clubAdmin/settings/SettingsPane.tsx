/*
 * The common frame of the settings panes: a header that leads back, the content, and a footer for
 * the button. The form stays with the pane; only its button is drawn here.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import i18n from '~/common/i18n';
import { type Form, FormFrame } from '~/components/forms';
import { Button, OverlayLargeHeader } from '~/components/ui';

interface Props {
  title: string;
  onBack: () => void;
  footer?: ReactNode;
  children: ReactNode;
}

/** A page below the club's settings. */
export const SettingsPane = ({ title, onBack, footer, children }: Props) => (
  <FormFrame
    header={
      <OverlayLargeHeader
        borderLess
        showBackButton
        title={title}
        backText={i18n.s('groups:group_setting')}
        onClose={onBack}
      />
    }
    footer={footer}
  >
    {children}
  </FormFrame>
);

interface UpdateButtonProps {
  /**
   * Asks for just the two members it uses, so the type of a form's values doesn't matter.
   */
  form: Pick<Form<object>, 'isDirty' | 'button'>;
  isBlocked?: boolean;
}

/**
 * An observer of its own, so `isDirty` is tracked here, where it is read.
 */
export const UpdateButton = observer(({ form, isBlocked = false }: UpdateButtonProps) => (
  <Button label={i18n.s('common:update')} disabled={!form.isDirty || isBlocked} {...form.button()} />
));
