import { DUPRAccountGateType } from 'contract';
import { flag, model, oneOf } from '../base';

/** Whether the results go to the outside rating, and who needs an account there. */
export class SportConfig extends model({
  duprSubmit: flag('dupr_submit'),
  duprAccount: oneOf<DUPRAccountGateType>('dupr_account', DUPRAccountGateType.Guidance),
}) {}
