export interface DeviceFacts {
  /** The kind of device, such as "iPhone15,2". */
  deviceId: string;
  /** One installation of the app. */
  uniqueId: string;
  /** One running app: a browser may run one in each tab. */
  runningId: string;
  version: string;
  buildNumber: string;
  /** Version and build in one. */
  readableVersion: string;
  systemName: string;
  deviceModel: string;
  isEmulator: boolean;
}
