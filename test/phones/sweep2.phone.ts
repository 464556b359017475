/*
 * Registers the sweep groups whose index modulo 3 is 1.
 */
import { sweepPart } from './sweepPart';

sweepPart(2);
