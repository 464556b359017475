/*
 * A one-field form in an overlay. The text starts from the description that the route hands over,
 * or else from the club's own, and lives in the form until the button sends it to the groups
 * service. A successful save closes the overlay with a message.
 */
import { MAX_LENGTH } from 'contract';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { Form, FormFrame } from '~/components/forms';
import { Button, OverlayHeader, scale, TextInput } from '~/components/ui';
import { ClubAdminOverlay } from '../ClubAdminOverlay';

/** Edits a club's description alone. */
export default class ManageGroupDescriptionOverlay extends ClubAdminOverlay<{ description?: string | null }> {
  /**
   * `??` passes over null and undefined only, so a route that hands over '' opens an empty field
   * even when the club has a description.
   */
  private readonly form = new Form({
    initial: { description: this.route.data.description ?? this.club?.description ?? '' },
    // Trimming waits until the save, so the field keeps what is typed: ' Hi ' is sent as 'Hi', and
    // spaces alone are sent as ''.
    save: ({ description }) =>
      this.stores.services.groups.updateDescription(this.groupId, description.trim()),
    onSuccess: () => this.closeWithMessage(i18n.s('groups:description_updated')),
  });

  protected override renderClub() {
    const { form } = this;
    const title = i18n.s('groups:set_description_title');
    return (
      <FormFrame
        header={<OverlayHeader showBackButton title={title} onBack={this.close} />}
        footer={
          <Button label={i18n.s('UpdateAccountOverlay:update')} disabled={!form.isDirty} {...form.button()} />
        }
      >
        <TextInput
          autoFocus
          multiline
          aria-label={title}
          placeholder={i18n.s('MeetDetailOverlay:add_your_notes')}
          maxLength={MAX_LENGTH.text}
          value={form.values.description}
          onChangeText={(description) => form.set({ description })}
          style={styles.input}
        />
      </FormFrame>
    );
  }
}

const styles = StyleSheet.create({ input: { minHeight: scale(300) } });
