/*
 * Adds or edits a custom award with a name, description and image. An `awardId` in the route that
 * matches a loaded award means editing, and anything else means adding. That same lookup picks the
 * starting values, the wording and which fields are sent. Saving goes through `writeAward`, and
 * the overlay closes when it succeeds.
 */
import { AwardSourceType, AwardType } from 'contract';
import i18n from '~/common/i18n';
import { timeout } from '~/common/utilities';
import { Form, FormFrame } from '~/components/forms';
import { Button, OverlayHeader, Text } from '~/components/ui';
import { writeAward } from '../awards/writeAward';
import { AwardEditorOverlay } from './AwardEditorOverlay';
import { AwardImagePicker, firstImageOf } from './AwardImagePicker';
import { AwardTextFields } from './AwardTextFields';

interface Values {
  name: string;
  description: string;
  imageKey: string | null;
}

const SAVE_DELAY = 1000;
/**
 * Sent only on creation, so editing never touches the type or source of a stored award.
 */
const NEW_AWARD = { type: AwardType.CompetitionGeneric, source_type: AwardSourceType.User };

/** Adds or edits a custom award. Its recipient is chosen in the awards pane. */
export default class UpsertCompetitionCustomAwardOverlay extends AwardEditorOverlay<
  { awardId?: string },
  Form<Values>
> {
  /**
   * Without an `awardId` nothing matches, and this being undefined is what puts the editor in
   * adding mode.
   */
  private get award() {
    return this.loader.value?.awards.find(({ id }) => id === this.route.data.awardId);
  }

  /**
   * A new award starts with the first image already chosen. A stored one keeps its own key, even
   * when that is null, rather than being given a default.
   */
  protected override createForm() {
    const { award } = this;
    return new Form<Values>({
      initial: {
        name: award?.name ?? '',
        description: award?.description ?? '',
        imageKey: award ? award.imageKey : firstImageOf(),
      },
      save: async (values, changes) => {
        await timeout(SAVE_DELAY);
        // The award is looked up after the wait, so whether this is an edit is settled now and not
        // when the form was built. On an edit, untouched fields come out undefined.
        const { name, description, imageKey: image_key } = this.award ? changes : values;
        // Spreading false adds no keys, so an edit carries just the three editable fields.
        const sent = { ...(!this.award && NEW_AWARD), name, description, image_key };
        return writeAward(this.competitionId, this.award, sent, { draft: this });
      },
      onSuccess: () => this.close(),
    });
  }

  /**
   * The save button stays disabled while the name is blank, and a name made of spaces counts as
   * blank.
   */
  protected override renderForm(form: Form<Values>) {
    const { award } = this;
    const title = i18n.s(`UpsertCompetitionCustomAwardOverlay:${award ? 'edit_award' : 'add_award'}`);
    return (
      <FormFrame
        header={<OverlayHeader title={title} showBackButton onBack={this.close} />}
        footer={
          <Button
            label={award ? i18n.s('common:save') : title}
            disabled={!form.values.name.trim()}
            {...form.button()}
          />
        }
      >
        <Text size={13} weight={700}>
          {i18n.s('UpsertCompetitionCustomAwardOverlay:award')}
        </Text>
        <AwardImagePicker {...form.field('imageKey')} />
        <AwardTextFields
          name={{
            label: i18n.s('common:name'),
            placeholder: i18n.s('UpsertCompetitionAwardOverlay:award_name.example'),
            ...form.text('name'),
          }}
          description={form.text('description')}
        />
      </FormFrame>
    );
  }
}
