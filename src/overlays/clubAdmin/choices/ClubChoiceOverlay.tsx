import { observable } from 'mobx';
import i18n from '~/common/i18n';
import { AsyncAction, type RadioOption } from '~/components/forms';
import { type Group, NEW_CLUB } from '~/stores/groups';
import { ClubAdminOverlay } from '../ClubAdminOverlay';
import { OptionList } from '../OptionList';
import { SetupStep } from '../setup/SetupStep';

type ChoiceField = 'visibility' | 'gateType' | 'createMeetPermission';

/** Sets one field of a club, or of the draft, by a choice between two options. */
export abstract class ClubChoiceOverlay<Field extends ChoiceField> extends ClubAdminOverlay {
  protected abstract readonly field: Field;
  protected abstract readonly titleKey: string;
  protected abstract readonly savedKey: string;
  protected abstract readonly options: () => RadioOption<NonNullable<Group[Field]>>[];

  /** Unset until the user chooses. */
  @observable private accessor choice: Group[Field] | undefined = undefined;

  private readonly save = new AsyncAction(async (value: Group[Field]) => {
    const { groups, navigation } = this.stores.services;
    const { isSuccess } = await groups.updateSettings(this.groupId, { [this.field]: value });
    if (!isSuccess) return;
    if (this.isDraft) await navigation.post(`/overlays/groups/manage-group-name/${NEW_CLUB}`);
    else await this.closeWithMessage(i18n.s(this.savedKey));
  });

  protected goBack(): unknown {
    return this.close();
  }

  protected override renderClub(club: Group) {
    const title = i18n.s(this.titleKey);
    const value = this.choice ?? club[this.field];
    return (
      <SetupStep title={title} onBack={() => this.goBack()} next={this.save.button(value)}>
        <OptionList
          label={title}
          options={this.options()}
          value={value as NonNullable<Group[Field]>}
          onChange={(choice) => (this.choice = choice)}
        />
      </SetupStep>
    );
  }
}
