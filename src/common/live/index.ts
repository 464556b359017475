export { LiveClient, MQTTGateway, type MQTTHandler, type MQTTOptions } from './MQTTGateway';
export { BROKER_REFUSALS, MQTTMessage, type MQTTMessageType, type MQTTPayloads } from './MQTTMessage';
