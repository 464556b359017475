export interface DeviceFacts {
  /** The kind of device, such as "iPhone15,2". */
  deviceId: string;
  /** Identifies one installation of the app. */
  uniqueId: string;
  /** Identifies one running instance. A browser can run one in each tab. */
  runningId: string;
  version: string;
  buildNumber: string;
  /** The version and the build number combined. */
  readableVersion: string;
  systemName: string;
  deviceModel: string;
  isEmulator: boolean;
}
