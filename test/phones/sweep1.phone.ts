/*
 * Registers the sweep groups whose index modulo 3 is 0.
 */
import { sweepPart } from './sweepPart';

sweepPart(1);
