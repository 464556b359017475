/*
 * One row opens linh's notifications and expects an endorsement among them.
 */
import type { Row } from './Row';

export default [{ route: '/overlays/notifications', user: 'linh', text: 'endorsed you' }] satisfies Row[];
