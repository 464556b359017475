/*
 * Holds what the user edits in the panes of the competition form until it is confirmed. `open`
 * picks the pane and copies the draft into the working fields, the panes then change those fields,
 * and `confirm` writes back the fields of the open pane alone before it closes the sheet. The fee
 * has its own working copy in `FeeValues`, which is synced and applied at the same two moments.
 * Closing without confirming leaves the draft as it was.
 */
import {
  CompetitionParticipantType,
  CompetitionPrivacy,
  MOST_DRAWN_MATCHES,
  type MeetAgeGroup,
  type MeetGender,
  type SportLevel,
} from 'contract';
import { action, actionBound, observable } from 'mobx';
import { showFirstError } from '~/components/forms';
import type { Competition } from '~/stores/competitions';
import { formatRecord } from '~/stores/competitions/competitionRequest';
import { countFittingTeams } from '../../format/formatSummary';
import { FeeValues } from './FeeValues';

/**
 * These values are the keys of the pane table in the modal component and the cases of `confirm`,
 * so a new pane needs an entry in both.
 */
export const UpsertCompetitionModalType = {
  DurationPicker: 'duration',
  LevelRestrictions: 'levels',
  ParticipantType: 'participants',
  PlayerRestrictions: 'players',
  Privacy: 'privacy',
  RegistrationFee: 'fee',
} as const;
export type UpsertCompetitionModalType =
  (typeof UpsertCompetitionModalType)[keyof typeof UpsertCompetitionModalType];

/** The units of a duration, by their length in seconds. */
export const UpsertCompetitionDurationType = { Days: 86_400, Weeks: 604_800 } as const;

const Pane = UpsertCompetitionModalType;
const { Days, Weeks } = UpsertCompetitionDurationType;

/** Which pane is open, and the panes' working copy. Only `confirm` changes the draft. */
export class PaneValues {
  @observable accessor visible = false;
  /**
   * Stays set after `close`, so the sheet has a pane to draw even while it is not visible.
   */
  @observable accessor type: UpsertCompetitionModalType = Pane.DurationPicker;
  @observable accessor duration = 1;
  @observable accessor durationType: number = Days;
  @observable accessor minLevel: number | null = null;
  @observable accessor maxLevel: number | null = null;
  @observable accessor gender: MeetGender | null = null;
  @observable accessor ageGroup: MeetAgeGroup | null = null;
  @observable accessor participantType: CompetitionParticipantType = CompetitionParticipantType.Team;
  @observable accessor maxTeamSize = 1;
  @observable accessor maxSinglePlayerSize = 1;
  @observable accessor minPlayerSize = 1;
  @observable accessor maxPlayerSize = 1;
  @observable accessor privacy: CompetitionPrivacy = CompetitionPrivacy.Public;
  readonly fees: FeeValues;
  readonly draft: Competition;

  constructor(draft: Competition) {
    this.draft = draft;
    this.fees = new FeeValues(draft);
  }

  @action open(type: UpsertCompetitionModalType): void {
    this.type = type;
    this.visible = true;
    // Runs at each opening, so edits that were left unconfirmed give way to the draft's values
    // where it has them.
    this.onSyncData();
  }

  @actionBound close(): void {
    this.visible = false;
  }

  /** Where the draft has no value, the working value of the last opening stays. */
  private onSyncData(): void {
    const { draft } = this;
    if (draft.duration) {
      // Whole weeks are shown in weeks, the rest in days. 1,209,600 seconds leave no remainder and
      // become 2 weeks; 864,000 leave 259,200 and become 10 days.
      this.durationType = draft.duration % Weeks ? Days : Weeks;
      this.duration = draft.duration / this.durationType;
    }
    this.minLevel = draft.participantMinLevel ?? this.minLevel;
    this.maxLevel = draft.participantMaxLevel ?? this.maxLevel;
    this.gender = draft.gender ?? this.gender;
    this.ageGroup = draft.ageGroup ?? this.ageGroup;
    this.participantType = draft.participantType;
    // Both counts start from the same draft value but are edited apart, so switching the
    // participant type in the pane does not carry one over to the other.
    this.maxTeamSize = this.maxSinglePlayerSize = draft.participantMaxCount || 1;
    this.minPlayerSize = draft.participantMinSize || 1;
    this.maxPlayerSize = draft.participantMaxSize || 1;
    this.privacy = draft.privacy;
    this.fees.sync();
  }

  /** The teams, or players, that the format can draw. Before there is one, as many as the server takes. */
  get mostEntries(): number {
    // The cap comes after the spread and replaces the draft's own maximum, which would otherwise
    // limit the range that it is chosen from.
    return countFittingTeams({ ...formatRecord(this.draft), participant_max_count: MOST_DRAWN_MATCHES });
  }

  /**
   * Gives undefined for a null or unknown id, and while the draft has no sport.
   */
  level(id: number | null): SportLevel | undefined {
    return this.draft.sport?.levels.find((level) => level.id === id);
  }

  @actionBound onChangeMinLevel(level: SportLevel): void {
    // A second tap on the chosen level clears it.
    this.minLevel = this.minLevel === level.id ? null : level.id;
    // Levels are compared by `value`, as ids say nothing of the order. A minimum of value 5 over a
    // maximum of value 3 moves the maximum to the same level; with no maximum, `Infinity` keeps it
    // unset.
    if (level.value > (this.level(this.maxLevel)?.value ?? Infinity)) this.maxLevel = level.id;
  }

  /**
   * Does not compare with the minimum. It relies on the list, which disables the levels below it.
   */
  @actionBound onChangeMaxLevel({ id }: SportLevel): void {
    this.maxLevel = this.maxLevel === id ? null : id;
  }

  @actionBound onChangeMinPlayerSize(size: number): void {
    this.minPlayerSize = size;
    // Keeps the range in order: a minimum of 7 with a maximum of 5 lifts the maximum to 7.
    this.maxPlayerSize = Math.max(this.maxPlayerSize, size);
  }

  @actionBound confirm(): void {
    const { draft } = this;
    switch (this.type) {
      case Pane.DurationPicker:
        // The division in `onSyncData` can leave a fraction, and rounding brings the product back
        // to whole seconds.
        draft.duration = Math.round(this.duration * this.durationType);
        break;
      case Pane.LevelRestrictions:
        draft.participantMinLevel = this.minLevel;
        draft.participantMaxLevel = this.maxLevel;
        break;
      case Pane.PlayerRestrictions:
        draft.gender = this.gender;
        draft.ageGroup = this.ageGroup;
        break;
      case Pane.ParticipantType:
        this.applyParticipants();
        break;
      case Pane.Privacy:
        draft.privacy = this.privacy;
        break;
      case Pane.RegistrationFee:
        // Returns before `close`, so the sheet stays open on the invalid amounts.
        if (!this.fees.apply()) return showFirstError();
    }
    this.close();
  }

  private applyParticipants(): void {
    const { draft } = this;
    // Written before `isSinglePlayer` is read below, so that the draft answers for the newly
    // chosen type.
    draft.participantType = this.participantType;
    draft.participantMaxCount = draft.isSinglePlayer ? this.maxSinglePlayerSize : this.maxTeamSize;
    // The sizes per team mean nothing for single players, so the draft's values are left alone.
    if (draft.isSinglePlayer) return;
    draft.participantMinSize = this.minPlayerSize;
    draft.participantMaxSize = this.maxPlayerSize;
  }
}
