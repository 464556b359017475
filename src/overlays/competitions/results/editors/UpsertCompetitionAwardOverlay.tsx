/*
 * Edits the award of one podium place, whose type number arrives as a string in the route. The
 * loaded competition fills the form, and `write` turns the form's values into the fields handed to
 * `writeAward`. Enabling and disabling go around the form through `setStatus`, which needs an
 * award that already exists. Rendering therefore has two shapes: a disabled award shows only a
 * notice and an enable button, while an enabled or not yet stored one shows the full form.
 */
import { AwardRecipientType, AwardSourceType, AwardStatus, type AwardType } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { AsyncAction, Form, FormFrame, RowGroup, SwitchRow } from '~/components/forms';
import { Button, Colors, OverlayHeader, scale, Text } from '~/components/ui';
import { Trophies } from '~/components/ui/artwork';
import type { Competition } from '~/stores/competitions';
import { AwardPicture } from '../awards/AwardPicture';
import { PLACES } from '../awards/podium';
import { RecipientGrid } from '../awards/RecipientGrid';
import { contestants, findRecipient } from '../awards/recipients';
import { writeAward } from '../awards/writeAward';
import { AwardEditorOverlay } from './AwardEditorOverlay';
import { AwardTextFields } from './AwardTextFields';

interface Values {
  name: string;
  description: string;
  override: boolean;
  recipientId: string | null;
}

/** Names a place's award, overrides its winner or turns it off. */
export default class UpsertCompetitionAwardOverlay extends AwardEditorOverlay<
  { place: string },
  Form<Values>
> {
  /**
   * Text that is not a number becomes NaN, which equals nothing, so neither a place nor an award
   * would be found.
   */
  private readonly type = Number(this.route.data.place) as AwardType;
  /**
   * Undefined when the type is not one of `PLACES`. The title is then undefined too, and the
   * picture and name placeholder use their fallbacks.
   */
  private readonly place = PLACES.find(({ type }) => type === this.type)?.key;
  private readonly title =
    this.place && i18n.s(`UpsertCompetitionAwardOverlay:edit_${this.place}_place_award`);

  /**
   * Looked up at each access rather than kept, so code running after a write sees what the loader
   * holds by then. It is undefined while nothing is loaded and when the place has no award yet.
   */
  private get award() {
    return this.loader.value?.awards.find(({ type }) => type === this.type);
  }

  private get isDisabled(): boolean {
    return this.award?.status === AwardStatus.Disabled;
  }

  /**
   * Builds the form from the stored award, or from blanks when there is none. A recipient who can
   * no longer be found among the competition's own becomes null, so an overridden award then needs
   * a new choice before it can be saved.
   */
  protected override createForm(competition: Competition) {
    const { award } = this;
    return new Form<Values>({
      initial: {
        name: award?.name ?? '',
        description: award?.description ?? '',
        override: award?.sourceType === AwardSourceType.User,
        recipientId: findRecipient(competition, award?.recipientId)?.id ?? null,
      },
      save: (values, changes) => this.write(values, changes),
      onSuccess: () => this.close(),
    });
  }

  /**
   * Creates or updates the award, sending as little as the case allows. The override switch
   * decides the source, and turning it off clears the recipient even if the form still remembers
   * one.
   */
  private write(values: Values, changes: Partial<Values>) {
    const { CompetitionParticipant, CompetitionTeam } = AwardRecipientType;
    const { override, recipientId } = values;
    const winner = {
      source_type: override ? AwardSourceType.User : AwardSourceType.System,
      recipient_type: this.loader.value?.isSinglePlayer ? CompetitionParticipant : CompetitionTeam,
      recipient_id: override ? recipientId : null,
    };
    // A new award needs its full text, while a stored one gets only what was edited. If only the
    // name changed, `changes` holds just `name`, so `description` is undefined here.
    const { name, description } = this.award ? changes : values;
    // The three winner fields go together or not at all. Renaming a stored award leaves this
    // false, and spreading false adds nothing, so the current winner is not sent again.
    const isWinnerNew = !this.award || 'override' in changes || 'recipientId' in changes;
    return writeAward(this.competitionId, this.award, {
      type: this.type,
      name,
      description,
      ...(isWinnerNew && winner),
    });
  }

  /**
   * Resolves to true only when the service reports success. Without an award there is no id to
   * address, so it gives false and sends nothing.
   */
  private async setStatus(status: AwardStatus): Promise<boolean> {
    const { award, competitionId } = this;
    if (!award) return false;
    return (await this.stores.services.awards.updateStatus(competitionId, award.id, status)).isSuccess;
  }

  /**
   * Leaves the overlay open, unlike `disable`, so the organiser can go on editing the award.
   */
  private readonly enable = new AsyncAction(() => this.setStatus(AwardStatus.Enabled));

  /**
   * Disables the place, first storing an award if there is none. In that case `write` takes the
   * name and description from its first argument, so what was typed is kept. For an award that is
   * already stored, unsaved edits are not sent.
   */
  private readonly disable = new AsyncAction(async (values: Values) => {
    // Only a stored award has a status.
    if (!this.award) await this.write(values, values);
    // Reads the award again, so this fails and the overlay stays open if the write above left none
    // in the loader.
    if (await this.setStatus(AwardStatus.Disabled)) await this.close();
  });

  /**
   * Offers the one status change that applies now. Disabling gets the form's values as they were
   * when the menu was opened, since it may have to create the award from them.
   */
  private onSettings(values: Values): void {
    const option = this.isDisabled
      ? { text: i18n.s('UpsertCompetitionAwardOverlay:enable_award'), action: () => this.enable.run() }
      : {
          text: i18n.s('UpsertCompetitionAwardOverlay:disable_award'),
          textColor: Colors.RED,
          action: () => this.disable.run(values),
        };
    this.stores.services.app.ui.showActionSheet({ title: this.title, options: [option] });
  }

  protected override renderForm(form: Form<Values>, competition: Competition) {
    const { place } = this;
    const { override, recipientId } = form.values;
    const header = (
      <OverlayHeader
        title={this.title}
        showBackButton
        onBack={this.close}
        buttons={[
          { icon: 'ico-more', label: i18n.s('kit:options'), action: () => this.onSettings(form.values) },
        ]}
      />
    );
    // A disabled award returns early, so neither the text fields nor the save button exist until
    // it is enabled again.
    if (this.isDisabled)
      return (
        <FormFrame header={header}>
          <View style={styles.disabled}>
            <AwardPicture source={place && Trophies[`${place}Open`]()} size={120} />
            <Text size={16} align="center">
              {i18n.s('UpsertCompetitionAwardOverlay:disable_award.description')}
            </Text>
            <View>
              <Button
                size="sm"
                label={i18n.s('UpsertCompetitionAwardOverlay:enable_award')}
                {...this.enable.button()}
              />
            </View>
          </View>
        </FormFrame>
      );
    // Saving is blocked while `disable` runs, since both can write the same award, and while
    // override is on with nobody chosen. Switching override off lifts the second block, because no
    // recipient is then sent.
    return (
      <FormFrame
        header={header}
        footer={
          <Button
            label={i18n.s('common:save')}
            disabled={this.disable.isBusy || (override && !recipientId)}
            {...form.button()}
          />
        }
      >
        <AwardPicture source={place && Trophies[place]()} size={120} />
        <AwardTextFields
          name={{
            label: i18n.s('UpsertCompetitionAwardOverlay:award_name'),
            placeholder: i18n.s(
              `UpsertCompetitionAwardOverlay:${place ? `${place}_place_award` : 'award_name.example'}`,
            ),
            ...form.text('name'),
          }}
          description={form.text('description')}
        />
        <RowGroup>
          <SwitchRow
            title={i18n.s('UpsertCompetitionAwardOverlay:override_award')}
            {...form.field('override')}
          />
        </RowGroup>
        {override && <View style={styles.winners}>{this.renderWinners(form, competition)}</View>}
      </FormFrame>
    );
  }

  /**
   * Picking a tile only stores the id in the form, and nothing is sent until saving. With no
   * contestants a note takes the grid's place, worded for players or teams.
   */
  private renderWinners(form: Form<Values>, competition: Competition) {
    const recipients = contestants(competition);
    return recipients.length ? (
      <RecipientGrid
        competition={competition}
        recipients={recipients}
        selectedId={form.values.recipientId}
        onSelect={(recipientId) => form.set({ recipientId })}
      />
    ) : (
      <Text type="note" align="center">
        {i18n.s(
          `UpsertCompetitionAwardOverlay:no_eligible.${competition.isSinglePlayer ? 'players' : 'teams'}`,
        )}
      </Text>
    );
  }
}

const styles = StyleSheet.create({
  disabled: { alignItems: 'center', gap: scale(16), paddingTop: scale(60) },
  winners: { paddingTop: scale(14) },
});
