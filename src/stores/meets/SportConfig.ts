import { DUPRAccountGateType, type SportConfigRecord } from 'contract';
import { flag, model, oneOf } from '../base';

/**
 * Whether results are submitted to the external rating service, and whether players need an account there.
 */
export class SportConfig extends model<SportConfigRecord>()({
  duprSubmit: flag('dupr_submit'),
  duprAccount: oneOf('dupr_account', DUPRAccountGateType.Guidance as DUPRAccountGateType),
}) {}
