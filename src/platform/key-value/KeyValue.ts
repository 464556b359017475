/** Persistent, synchronous string storage. */
export interface KeyValue {
  read(key: string): string | undefined;
  write(key: string, text: string): void;
  remove(key: string): void;
  keys(): string[];
  clear(): void;
  /** Calls back when another browser tab changes the storage, which all tabs share. */
  onChangeElsewhere(act: () => void): void;
}
