/*
 * Registers the sweep groups whose index modulo 3 is 2.
 */
import { sweepPart } from './sweepPart';

sweepPart(3);
