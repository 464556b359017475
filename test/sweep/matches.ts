import type { Row } from './Row';

export default [] satisfies Row[];
