import {
  CompetitionParticipantType,
  CompetitionPrivacy,
  CompetitionReferenceType,
  GroupVisibility,
  sameWallTime,
  type Sport,
} from 'contract';
import { action, actionBound, observable } from 'mobx';
import i18n from '~/common/i18n';
import { getMoment } from '~/common/time';
import { sportNameInText } from '~/components/sports/sportNames';
import { Competition, CompetitionReference, competitionRequest } from '~/stores/competitions';
import type { Group } from '~/stores/groups';
import type { Location } from '~/stores/meets';
import type { StoresStates } from '~/stores/StoresStates';
import { PaneValues } from './panes/PaneValues';
import { DatetimePickerType } from './times';

/** Squads have room for substitutes, and where one plays for themselves, there are no teams. */
function usualEntries(sport: Sport | undefined) {
  const side = sport?.default_team_size ?? 2;
  return {
    participantType: side === 1 ? CompetitionParticipantType.SinglePlayer : CompetitionParticipantType.Team,
    participantMinSize: 2,
    participantMaxSize: Math.max(2 * side, 5),
  };
}

/** Completes a generated draft with its hosting club, and starts its registration today in its community's zone. */
export function fillNewDraft(states: StoresStates, draft: Competition, club?: Group | null): Competition {
  if (club) {
    const reference = { reference_type: CompetitionReferenceType.Group, reference_id: club.id };
    draft.references = [new CompetitionReference(states, reference)];
    draft.communityId = club.communityId || draft.communityId;
    draft.sportId = club.sportId || draft.sportId;
    if (club.visibility === GroupVisibility.Private) draft.privacy = CompetitionPrivacy.Private;
  }
  Object.assign(draft, usualEntries(draft.sport));
  draft.communityId ||= states.user.communityIds[0] ?? 0;
  draft.registrationStart = getMoment(draft.community?.timezone).startOf('day').unix();
  return draft;
}

/** The state and validation of the competition form. Its draft is never a cached competition. */
export class CompetitionEditor {
  readonly draft: Competition;
  readonly panes: PaneValues;
  readonly isUpdate: boolean;
  /** Missing values are marked from the first attempt to save. */
  @observable accessor showHighlightedRed = false;
  /** Distinguishes "to be determined" from "not chosen yet", since neither has a location. */
  @observable accessor isPlaceChosen: boolean;
  private readonly states: StoresStates;
  private readonly isForClub: boolean;

  constructor(states: StoresStates, draft: Competition, isForClub = false) {
    this.states = states;
    this.draft = draft;
    this.isForClub = isForClub;
    this.isUpdate = Boolean(draft.id);
    this.isPlaceChosen = this.isUpdate;
    this.panes = new PaneValues(draft);
  }

  get sports(): readonly Sport[] {
    const { draft } = this;
    const clubSport = this.isForClub ? draft.referenceGroup?.sport : undefined;
    if (clubSport) return [clubSport];
    if (this.isUpdate) return draft.sport ? [draft.sport] : [];
    return this.states.user.competitiveSports;
  }

  get namePlaceholder(): string {
    const { sport } = this.draft;
    const { name } = this.states.user;
    if (!sport || sport.key === 'other')
      return i18n.s('UpsertCompetitionOverlay:default_name.other', { name });
    return i18n.s('UpsertCompetitionOverlay:default_name', { name, sport_name: sportNameInText(sport) });
  }

  get isNameMissing(): boolean {
    return this.isUpdate && !this.draft.name.trim();
  }

  get isValid(): boolean {
    const { communityId, startDateTime, duration, registrationStart, registrationDeadline } = this.draft;
    const required = [communityId, startDateTime, duration, registrationStart, registrationDeadline];
    return required.every(Boolean) && this.isPlaceChosen && !this.isNameMissing;
  }

  /** It also decides who takes part, until somebody changes that. */
  @actionBound selectSport(id: number): void {
    const { draft } = this;
    const usual = usualEntries(draft.sport);
    const isUntouched = Object.entries(usual).every(
      ([key, value]) => draft[key as keyof typeof usual] === value,
    );
    draft.sportId = id;
    if (isUntouched) Object.assign(draft, usualEntries(draft.sport));
  }

  /** The competition keeps its dates and times of day, in the new community's time zone. */
  @actionBound selectCommunity(id: number): void {
    const { draft, panes } = this;
    const before = draft.community;
    draft.communityId = id;
    const after = draft.community;
    if (!before || !after) return;
    for (const field of Object.values(DatetimePickerType)) {
      const time = draft[field];
      if (time) draft[field] = sameWallTime(time, before.timezone, after.timezone);
    }
    panes.fees.changeCurrency(before.currency, after.currency);
  }

  @actionBound onSelectLocation(location: Location | null): void {
    this.draft.location = location;
    this.isPlaceChosen = true;
  }

  /** Returns what to send, or null after marking what is missing. */
  @action prepareToSave(): Competition | null {
    if (!this.isValid) {
      this.showHighlightedRed = true;
      return null;
    }
    if (!this.draft.name.trim()) this.draft.name = this.namePlaceholder;
    // A create caches its argument.
    return this.isUpdate ? this.draft : new Competition(this.states, competitionRequest(this.draft));
  }
}
