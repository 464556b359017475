import type { ReactElement } from 'react';
import { BaseOverlay } from '~/components/base';
import { UnavailablePageSharedComponent } from '~/components/pages';
import { type Group, NEW_CLUB } from '~/stores/groups';

/** A page about a club that the page beneath it has cached. The club can be deleted while the page is open. */
export abstract class ClubAdminOverlay<Data extends object = object> extends BaseOverlay<
  { groupId: string } & Data
> {
  protected readonly groupId = Number(this.route.data.groupId);
  /** The draft club of the setup, which does not exist on the server yet. */
  protected readonly isDraft = this.groupId === NEW_CLUB;

  protected get club(): Group | undefined {
    return this.stores.states.groups.getByGroupId(this.groupId) ?? undefined;
  }

  protected abstract renderClub(club: Group): ReactElement;

  override template() {
    const { club } = this;
    return club ? this.renderClub(club) : <UnavailablePageSharedComponent onBack={this.close} />;
  }

  protected closeWithMessage(message: string) {
    this.stores.services.app.ui.indicate(message);
    return this.close();
  }
}
