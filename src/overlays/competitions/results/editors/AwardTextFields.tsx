/*
 * Draws the name and description inputs for both award editors, capping each at its contract
 * length. The caller's props are spread last, so they override the defaults set here, except the
 * description label, which the type keeps out.
 */
import { MAX_LENGTH } from 'contract';
import type { ComponentProps } from 'react';
import i18n from '~/common/i18n';
import { CountedField } from '~/components/forms';
import type { TextField } from '~/components/ui';

type Field = ComponentProps<typeof TextField> & { value: string };

interface Props {
  name: Field;
  description: Omit<Field, 'label'>;
}

export const AwardTextFields = ({ name, description }: Props) => (
  <>
    <CountedField maxLength={MAX_LENGTH.awardName} {...name} />
    <CountedField
      label={i18n.s('common:description')}
      placeholder={i18n.s('UpsertCompetitionAwardOverlay:award_description.example')}
      maxLength={MAX_LENGTH.awardDescription}
      multiline
      {...description}
    />
  </>
);
