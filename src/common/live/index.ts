export { MQTTGateway } from './MQTTGateway';
export { BROKER_REFUSALS, MQTTMessage } from './MQTTMessage';
