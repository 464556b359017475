/*
 * Holds the state of the promotion form and talks to the server about it. Every change of the
 * selection goes through `choose`, which clears the reach and schedules an estimate; `estimate`
 * then asks the server for a dry run with the same data that the real request uses. `promote`
 * handles a submit: it refreshes a missing estimate, and either shows the ad and sends, or reports
 * why it can't.
 */
import {
  COMMUNITY_PROMOTION_TIME,
  MeetFlag,
  MeetPrivacy,
  PlayerAgeGroup,
  PlayerGender,
  PromoteMeetAudience,
} from 'contract';
import { observable, observableRef, runInAction } from 'mobx';
import i18n from '~/common/i18n';
import { getCurrentTimestamp } from '~/common/time';
import { toggled } from '~/common/utilities';
import { BaseComponentModel } from '~/components/base';
import { levelName } from '~/components/sports/sportNames';
import { systemAlert } from '~/platform/system-alert';
import type { ZMInterstitialAd } from '~/stores/ads';
import type { Meet } from '~/stores/meets';

/** Null stands for "not specified". */
type Value = number | string | null;
export type Setting = 'skill' | 'gender' | 'age';
export interface Option {
  label: string;
  value: Value;
}

/** The debounce time, so that picking several options sends one request. */
const PAUSE = 100;

/** The audience of a meet promotion, and its estimated size. */
export class Promotion extends BaseComponentModel {
  readonly meetId: number;
  @observable accessor audience: PromoteMeetAudience | null = null;
  /**
   * Only the reference is observed, so a change must assign a new object, as `choose` does.
   * Mutating one of the lists would redraw nothing.
   */
  @observableRef accessor chosen: Readonly<Record<Setting, readonly Value[]>> = {
    skill: [],
    gender: [],
    age: [],
  };
  /** The server's latest estimate for the current selection. */
  @observable accessor reach: number | null = null;
  /** Validation errors show from the first submit on. */
  @observable accessor isChecked = false;
  @observable accessor isPromoting = false;
  @observable accessor isSent = false;
  /** Shown before the promotion is sent. */
  interstitial: ZMInterstitialAd | null = null;
  private timer?: ReturnType<typeof setTimeout>;
  /**
   * A running number for `estimate`, by which a response can tell whether a later call has
   * overtaken it.
   */
  private newestEstimate = 0;

  constructor(meetId: number) {
    super();
    this.meetId = meetId;
  }

  get meet(): Meet | undefined {
    return this.stores.states.meets.getByMeetId(this.meetId);
  }

  /** The text key of the reason why the community cannot be notified. */
  get communityError(): string | null {
    // The defaults let this getter work while the meet is not in the store.
    const { flags, privacy, startDateTime = 0 } = this.meet ?? {};
    if (privacy === MeetPrivacy.Private) return 'PromoteMeetOverlay:public_only';
    if (flags?.[MeetFlag.COMMUNITY_PROMOTED]) return 'PromoteMeetOverlay:already_promoted';
    // The community becomes available once the start is closer than the limit; a meet further
    // ahead gets the error.
    return startDateTime - getCurrentTimestamp() < COMMUNITY_PROMOTION_TIME
      ? null
      : 'PromoteMeetOverlay:time_limit';
  }

  get groupError(): string | null {
    return this.meet?.flags[MeetFlag.GROUP_PROMOTED] ? 'PromoteMeetOverlay:already_promoted' : null;
  }

  optionsOf(setting: Setting): Option[] {
    // Sent to the server as null, so that players who left the field empty can be included on
    // purpose.
    const unsaid = { label: i18n.s('common:unspecified'), value: null };
    if (setting === 'gender')
      return [
        unsaid,
        ...Object.values(PlayerGender).map((value) => ({ label: i18n.s(`common:gender.${value}`), value })),
      ];
    if (setting === 'age')
      return [
        unsaid,
        ...Object.values(PlayerAgeGroup).map((value) => ({ label: i18n.s(`common:age.${value}`), value })),
      ];
    const sport = this.meet?.sport;
    const levels = sport?.levels.map((level) => ({ label: levelName(sport, level), value: level.id })) ?? [];
    // Users without a level don't play the sport, so only a club audience includes them.
    return this.audience === PromoteMeetAudience.GROUP ? [unsaid, ...levels] : levels;
  }

  /**
   * Each setting needs at least one value. An empty list means "not answered" and not "everyone".
   */
  get isComplete(): boolean {
    return Object.values(this.chosen).every((values) => values.length > 0);
  }

  get canPromote(): boolean {
    // `Boolean` rejects both null, for no estimate, and 0, for nobody to notify.
    return this.isComplete && Boolean(this.reach);
  }

  readonly selectAudience = (audience: PromoteMeetAudience): void => {
    const isGroup = audience === PromoteMeetAudience.GROUP;
    // A blocked audience leaves the current choice as it was.
    if (isGroup ? this.groupError : this.communityError) return;
    this.audience = audience;
    // The community has no "unspecified" level, so null must go: `[null, 3]` becomes `[3]`, and
    // `[null]` becomes empty and leaves the form incomplete. For a club the list stays the same,
    // but `choose` still has to run because the estimate depends on the audience.
    this.choose('skill', isGroup ? this.chosen.skill : this.chosen.skill.filter((value) => value !== null));
  };

  toggle(setting: Setting, value: Value): void {
    const values = this.chosen[setting];
    this.choose(setting, toggled(values, value));
  }

  selectAll(setting: Setting): void {
    this.choose(
      setting,
      this.optionsOf(setting).map(({ value }) => value),
    );
  }

  private choose(setting: Setting, values: readonly Value[]): void {
    // Both changes land in one action, so observers don't see the new selection with the old
    // reach.
    runInAction(() => {
      this.chosen = { ...this.chosen, [setting]: values };
      this.reach = null;
    });
    clearTimeout(this.timer);
    this.timer = setTimeout(() => void this.estimate(), PAUSE);
  }

  /** Only the response to the latest request is applied. */
  private async estimate(): Promise<void> {
    // `promote` calls this directly, and the pending timer would otherwise send a second request.
    clearTimeout(this.timer);
    // Counted before the completeness check, so emptying a setting also invalidates a running
    // request. If request 1 answers after request 2 has started, it compares 1 with 2 and is
    // dropped.
    const number = ++this.newestEstimate;
    if (!this.isComplete) return;
    const { isSuccess, body } = await this.send(true);
    // A failure gives null and an empty audience gives 0; `promote` tells the two apart in its
    // messages.
    if (number === this.newestEstimate) this.reach = isSuccess ? (body?.reach ?? null) : null;
  }

  private send(dryRun: boolean) {
    const promotion = {
      audience: this.audience!,
      sportLevelIds: this.chosen.skill as (number | null)[],
      genders: this.chosen.gender as (string | null)[],
      ageGroups: this.chosen.age as (string | null)[],
    };
    // A dry run only estimates, and it is silent because it runs in the background while the host
    // is choosing.
    return this.stores.services.meets.meet.promote(this.meetId, promotion, dryRun, { silent: dryRun });
  }

  readonly promote = async (): Promise<void> => {
    // The flag is set before the first `await`, so a second press can't get past this line while
    // the first is running.
    if (this.isPromoting) return;
    runInAction(() => {
      this.isChecked = true;
      this.isPromoting = true;
    });
    // Covers a press within the debounce time, an estimate that failed and one that was 0. With an
    // incomplete form `estimate` returns without a request, and the red titles are the only
    // response.
    if (!this.reach) await this.estimate();
    if (this.canPromote) await this.sendPromotion();
    else if (this.isComplete && this.reach === 0) systemAlert(i18n.s('PromoteMeetOverlay:no_reach'));
    else if (this.isComplete) this.stores.services.app.ui.indicateError();
    this.isPromoting = false;
  };

  private async sendPromotion(): Promise<void> {
    // Without an ad this continues directly to the request.
    await this.interstitial?.show();
    const { isSuccess, body } = await this.send(false);
    if (!isSuccess) return;
    runInAction(() => {
      // The server's final number replaces the estimate, which stays if the response has none.
      this.reach = body?.reach ?? this.reach;
      this.isSent = true;
    });
  }
}
