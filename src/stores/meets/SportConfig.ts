import { DUPRAccountGateType, type SportConfigRecord } from 'contract';
import { flag, model, oneOf } from '../base';

/** Whether the results go to the outside rating, and who needs an account there. */
export class SportConfig extends model<SportConfigRecord>()({
  duprSubmit: flag('dupr_submit'),
  duprAccount: oneOf('dupr_account', DUPRAccountGateType.Guidance as DUPRAccountGateType),
}) {}
