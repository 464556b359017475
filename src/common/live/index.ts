export { LiveClient, MQTTGateway, type MQTTHandler, type MQTTOptions } from './MQTTGateway';
export { MQTTMessage, type MQTTMessageType, type MQTTPayloads } from './MQTTMessage';
