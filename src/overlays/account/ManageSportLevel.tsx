/*
 * Shows a bottom sheet for the sport named in the route and fills it from the user's stored level
 * and positions. Changes stay in this page's observables until they are saved, so closing the
 * sheet drops them. Saving and removing both go through `onClose`, which hides the sheet before
 * the page closes.
 */
import { observable, observableRef, runInAction } from 'mobx';
import { StyleSheet } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { Storage } from '~/common/storage';
import { toggled } from '~/common/utilities';
import { BaseOverlay } from '~/components/base';
import { LevelAndPositions } from '~/components/sports/LevelAndPositions';
import { SportDisc } from '~/components/sports/SportDisc';
import { sportName } from '~/components/sports/sportNames';
import { BadgeSheet, Button, Modal, ModalAnchor } from '~/components/ui';

/**
 * Shared by the disc and the sheet that makes room for it, so the two sizes have to agree.
 */
const BADGE = 66;

interface RouteData {
  sportId: string;
  context: string;
}

/** Adds a sport to the profile with a level and positions, edits them, or removes the sport. */
export default class ManageSportLevel extends BaseOverlay<RouteData> {
  @observable accessor isVisible = true;
  @observable accessor isSaving = false;
  /**
   * Null means that no level is chosen, which disables saving.
   */
  @observable accessor sportLevelId: number | null = null;
  /**
   * Only a new array is noticed. Changing the held one in place would not redraw the sheet.
   */
  @observableRef accessor sportPositionIds: readonly number[] = [];

  /**
   * Route data holds text, so "7" becomes 7 for the lookup. The callers handle an id that finds no
   * sport.
   */
  private get sport() {
    return Storage.sports.getSportById(Number(this.route.data.sportId));
  }

  private get isExisting(): boolean {
    return this.stores.states.user.sportIds.includes(Number(this.route.data.sportId));
  }

  /**
   * The user's ids are flat lists across sports, so they are narrowed to those of this sport. With
   * levels 10, 11 and 12 here and 4 and 11 held by the user, the level becomes 11. Positions keep
   * the sport's order, not the order in which they were picked.
   */
  override async init() {
    const { sport } = this;
    if (!sport) return this.close();
    const { sportsLevelsIds, sportPositionIds } = this.stores.states.user;
    runInAction(() => {
      this.sportLevelId = sport.levels.find(({ id }) => sportsLevelsIds.includes(id))?.id ?? null;
      this.sportPositionIds = sport.positions
        .map(({ id }) => id)
        .filter((id) => sportPositionIds.includes(id));
    });
  }

  private readonly onTogglePosition = (id: number) => {
    const held = this.sportPositionIds;
    const positions = toggled(held, id);
    this.sportPositionIds = positions;
  };

  private readonly onSave = async () => {
    const { sport, sportLevelId } = this;
    if (!sport || sportLevelId === null || this.isSaving) return;
    const { app, players, user } = this.stores.services;
    // Read before the request, because the sport may be in the user's list afterwards and would no
    // longer count as new.
    const isNew = !this.isExisting;
    this.isSaving = true;
    const response = await user.addUserSports(sportLevelId, this.sportPositionIds);
    await players.buildSportProfile(this.stores.states.user.userId!, sport.id);
    const position = this.route.data.context === 'onboard' ? 'top' : 'bottom';
    const added = i18n.s('ManageSports:sport_added', { sport: sportName(sport) });
    // Only a newly added sport is announced; an edit closes without a message. During onboarding
    // the message sits at the top.
    if (response.isSuccess && isNew) app.ui.indicate(added, undefined, undefined, undefined, position);
    await this.onClose();
    // Reset after closing, so a tap while the sheet goes away does not save again.
    this.isSaving = false;
  };

  /**
   * The loader goes up first, then the sheet closes, and only then is the removal sent, so the
   * loader covers the whole wait. A failed removal ends without the message and leaves the page
   * stack alone.
   */
  private readonly onRemoveSport = async () => {
    const { sport } = this;
    if (!sport) return;
    const { app, navigation, user } = this.stores.services;
    app.ui.toggleLoader(true);
    await this.onClose();
    const { isSuccess } = await user.removeSport(sport.id);
    app.ui.toggleLoader(false);
    if (!isSuccess) return;
    app.ui.indicate(i18n.s('ManageSports:sport_removed', { sport: sportName(sport) }));
    const { userId } = this.stores.states.user;
    // The player's page for this sport has lost its subject, so it is looked up by its path: user
    // 5 and sport 3 give /overlays/players/5/sports/3.
    await navigation.popByUrlFragment(`/overlays/players/${userId}/sports/${sport.id}`);
  };

  private readonly onClose = () => {
    this.isVisible = false;
    return this.close();
  };

  /**
   * The delete button needs a sport the user already has and disappears during a save, so the two
   * requests cannot be started side by side. Positions may stay empty, but a level is required.
   */
  private renderFooter() {
    return (
      <>
        {this.isExisting && !this.isSaving && (
          <Button
            type="pale-red-bg"
            fullWidth={false}
            iconLabel="ico-trash"
            aria-label={i18n.s('common:delete')}
            onPress={this.onRemoveSport}
          />
        )}
        <Button
          label={i18n.s('common:save')}
          isBusy={this.isSaving}
          disabled={this.sportLevelId === null}
          onPress={this.onSave}
          style={styles.save}
        />
      </>
    );
  }

  override template() {
    const { sport } = this;
    // `init` closes the page for an unknown sport, and until then there is nothing to draw.
    if (!sport) return null;
    return (
      <Modal
        isVisible={this.isVisible}
        label={sportName(sport)}
        anchor={ModalAnchor.Bottom}
        onRequestClose={this.onClose}
      >
        <BadgeSheet
          badge={<SportDisc sportId={sport.id} size={BADGE} iconSize={36} color={Colors.YELLOW} />}
          badgeSize={BADGE}
          footer={this.renderFooter()}
        >
          <LevelAndPositions
            sport={sport}
            levelId={this.sportLevelId}
            positionIds={this.sportPositionIds}
            onLevel={(id) => (this.sportLevelId = id)}
            onPosition={this.onTogglePosition}
          />
        </BadgeSheet>
      </Modal>
    );
  }
}

const styles = StyleSheet.create({ save: { flex: 1, width: 'auto' } });
