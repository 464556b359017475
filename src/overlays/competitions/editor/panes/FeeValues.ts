import { CompetitionFeeType } from 'contract';
import { action, observable } from 'mobx';
import type { Competition } from '~/stores/competitions';

const FIELDS = [
  'feeAmount',
  'feeEarlyBirdAmount',
  'feeFreeAgentAmount',
  'feeFreeAgentEarlyBirdAmount',
] as const;
export type FeeField = (typeof FIELDS)[number];

/** The working copy of the fee pane. */
export class FeeValues {
  @observable accessor feeType: CompetitionFeeType = CompetitionFeeType.PerParticipant;
  /** Null is an empty field. */
  readonly amounts = observable.map<FeeField, number | null>();
  /** Fields whose text is not a valid amount. They must not be treated as empty. */
  readonly invalid = observable.set<FeeField>();
  @observable accessor showErrors = false;
  /** Fees by their currency, from before another community was chosen. They return with that currency. */
  private readonly setAside = observable.map<string, Partial<Competition>>();
  readonly draft: Competition;

  constructor(draft: Competition) {
    this.draft = draft;
  }

  isShown(field: FeeField): boolean {
    const { registrationEarlyBirdDeadline, isSinglePlayer } = this.draft;
    if (this.feeType !== CompetitionFeeType.PerParticipant) return false;
    if (field.includes('EarlyBird') && !registrationEarlyBirdDeadline) return false;
    return !(field.includes('FreeAgent') && isSinglePlayer);
  }

  /** The fields remount when the type changes, which drops their invalid texts. */
  @action setType(feeType: CompetitionFeeType): void {
    if (feeType !== this.feeType) this.invalid.clear();
    this.feeType = feeType;
  }

  @action sync(): void {
    this.feeType = this.draft.feeType ?? CompetitionFeeType.PerParticipant;
    this.invalid.clear();
    this.showErrors = false;
    for (const field of FIELDS) if (this.draft[field]) this.amounts.set(field, this.draft[field]);
  }

  /** The amounts would mean another price: 600,000 đồng are not 600,000 dollars. */
  @action changeCurrency(from: string, to: string): void {
    const { draft, amounts, setAside } = this;
    if (from === to) return;
    amounts.clear();
    if (draft.feeType === CompetitionFeeType.PerParticipant) {
      const { feeType } = draft;
      setAside.set(from, { feeType, ...Object.fromEntries(FIELDS.map((field) => [field, draft[field]])) });
      Object.assign(draft, { feeType: null }, Object.fromEntries(FIELDS.map((field) => [field, null])));
    }
    if (draft.feeType === null) Object.assign(draft, setAside.get(to));
  }

  /** The fees were dropped, and none were set since. */
  get isDropped(): boolean {
    return this.draft.feeType === null && this.setAside.size > 0;
  }

  /** Returns false, and writes nothing, while an amount is invalid. */
  @action apply(): boolean {
    const { draft, feeType, amounts } = this;
    this.showErrors = this.invalid.size > 0;
    if (this.showErrors) return false;
    if (feeType === CompetitionFeeType.PerParticipant && !amounts.get('feeAmount')) {
      draft.feeType = null;
      return true;
    }
    draft.feeType = feeType;
    for (const field of FIELDS) {
      const amount = amounts.get(field) ?? null;
      if (amount !== null) draft[field] = amount;
      else if (draft[field] && this.isShown(field)) draft[field] = 0;
    }
    return true;
  }
}
