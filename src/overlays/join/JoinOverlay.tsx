import { observable, observableRef, runInAction } from 'mobx';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { timeout } from '~/common/utilities';
import { BaseOverlay } from '~/components/base';
import { Modal, ModalAnchor } from '~/components/ui';
import type { Group } from '~/stores/groups';
import { ClubContent } from './ClubContent';
import { NotFoundContent } from './NotFoundContent';

const SHEET_LEAVES = 100;
/** The page below is on top again before it hears of the success. */
const BACK_ON_TOP = 500;

/** Asks for what a club has to know before somebody joins it, and then joins. */
export default class JoinOverlay extends BaseOverlay {
  override componentName = 'JoinOverlay';
  override transitionOut = new TransitionConfig(TransitionTypes.FADE_OUT_DOWN);
  @observable accessor loading = true;
  @observable accessor isVisible = true;
  @observableRef accessor group: Group | null = null;

  override async init() {
    const { context, contextId } = this.route.data;
    const group = context === 'club' ? await this.findClub(String(contextId)) : null;
    runInAction(() => {
      this.group = group;
      this.loading = false;
    });
  }

  /** Codes always hold a letter, ids never do. */
  private async findClub(codeOrId: string): Promise<Group | null> {
    const { services, states } = this.stores;
    const id = Number(codeOrId);
    if (Number.isNaN(id)) return services.groups.loadGroupByRefCode(codeOrId);
    await services.groups.loadGroupById(id);
    return states.groups.getByGroupId(id) ?? null;
  }

  private readonly onClose = async () => {
    runInAction(() => (this.isVisible = false));
    await timeout(SHEET_LEAVES);
    await this.close();
  };

  private readonly onSuccess = async () => {
    await this.onClose();
    setTimeout(() => this.route.data.onSuccess?.(), BACK_ON_TOP);
  };

  override template() {
    return (
      <Modal
        isVisible={this.isVisible}
        loading={this.loading}
        anchor={this.group ? ModalAnchor.Bottom : ModalAnchor.Center}
        onRequestClose={this.onClose}
      >
        {this.group ? <ClubContent group={this.group} onSuccess={this.onSuccess} /> : <NotFoundContent />}
      </Modal>
    );
  }
}
