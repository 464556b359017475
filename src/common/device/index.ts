export { type Coords, type GeocodedPlace, Geolocation, type Place } from './Geolocation';
export { Network } from './Network';
export { FetchResult, type NoticeData, Notifications } from './Notifications';
export { Sounds } from './Sounds';
