export { type Coords, Geolocation } from './Geolocation';
export { Network } from './Network';
export { FetchResult, type NoticeData, Notifications } from './Notifications';
export { Sounds } from './Sounds';
