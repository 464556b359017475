export { BaseAPI } from './BaseAPI';
export { BaseMQTT, type MQTTMessage } from './BaseMQTT';
export { BaseService, type WithModel, type WithModels } from './BaseService';
export { BaseState } from './BaseState';
export * from './fields';
export { IdBatches } from './IdBatches';
export { hashesOf, inParts, listed } from './lists';
export { BaseModel, type Field, model, type ModelClass, type Wire } from './model';
export { type Camel, listOf, record, records } from './records';
