/** Texts that outlive the app's process, read and written at once. */
export interface KeyValue {
  read(key: string): string | undefined;
  write(key: string, text: string): void;
  remove(key: string): void;
  keys(): string[];
  clear(): void;
  /** Tells when another tab of the browser has changed something: all of them share one storage. */
  onChangeElsewhere(act: () => void): void;
}
