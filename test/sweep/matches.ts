/*
 * A table of a single row, checked against the Row type.
 */
import { matchEditorRow } from './meetMatchRows';
import type { Row } from './Row';

export default [matchEditorRow] satisfies Row[];
