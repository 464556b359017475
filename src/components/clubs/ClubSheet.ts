/*
 * Serves as the base of sheets that are opened with a club's id in their route data. The club is
 * looked up in the cache on each access and never stored, so subclasses see its current state, or
 * undefined once it has been removed. A watcher runs from init until destroy and closes the sheet
 * at that moment.
 */
import { when } from 'mobx';
import { BaseBottomSheet } from '~/components/ui/sheets/BaseBottomSheet';
import type { Group } from '~/stores/groups';

/** A sheet about a cached club. It closes itself when the club is gone. */
export class ClubSheet<Data extends object = object> extends BaseBottomSheet<Data & { groupId: string }> {
  /**
   * Route data carries the id as a string, while the cache is searched by number.
   */
  protected readonly groupId = Number(this.route.data.groupId);
  private stopWatching?: () => void;

  protected get group(): Group | undefined {
    return this.stores.states.groups.getByGroupId(this.groupId);
  }

  protected get isGone(): boolean {
    return !this.group;
  }

  override async init(): Promise<void> {
    // This fires at once if the club is not cached yet. A subclass that loads the club itself has
    // to do so before it calls this init.
    this.stopWatching = when(
      () => this.isGone,
      () => void this.close(),
    );
    await super.init();
  }

  override async destroy(): Promise<void> {
    // Ends a watcher that has not fired, which would otherwise still call close on a destroyed
    // sheet. It is undefined if init never ran.
    this.stopWatching?.();
  }
}
