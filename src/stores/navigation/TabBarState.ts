/*
 * Holds the tabs in their fixed order, with the active flag, route and badge of each.
 * `TabBarServices.setActiveTab` walks `orderedTabs` and sets every flag, which leaves one tab
 * active; `prepareNextPages` loads the pages of the others.
 */
import { observable } from 'mobx';
import { BaseState } from '../base';
import type { StoresStates } from '../StoresStates';
import type { TabName } from './types';

/** One of the five tabs. Its badge counts the tab's unread items. */
export class TabItemState extends BaseState {
  @observable accessor active = false;
  readonly name: TabName;
  /**
   * A function rather than a number, so that each read of `badge` takes the current count from the
   * states.
   */
  private readonly count?: (states: StoresStates) => number;

  constructor(states: StoresStates, name: TabName, count?: (states: StoresStates) => number) {
    super(states);
    this.name = name;
    this.count = count;
  }

  get routeUri(): string {
    return `/screens/${this.name}`;
  }

  get badge(): number {
    return this.count?.(this.states) ?? 0;
  }
}

export class TabBarState extends BaseState {
  readonly home = new TabItemState(this.states, 'home');
  readonly discover = new TabItemState(this.states, 'discover');
  readonly community = new TabItemState(this.states, 'community', (states) => states.user.badges.feed);
  readonly stats = new TabItemState(this.states, 'stats', (states) => states.user.badges.stats);
  readonly inbox = new TabItemState(this.states, 'inbox', (states) => states.user.badges.chat);

  get orderedTabs(): TabItemState[] {
    // A tab left out here would never become active or be loaded ahead.
    return [this.home, this.discover, this.community, this.stats, this.inbox];
  }
}
