export { Logger } from './Logger';
export { describe, maskSecrets } from './secrets';
