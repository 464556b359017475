/** Temporary files, which the system may delete when it needs space. */
export interface FileCache {
  /** Saves an image under this name and resolves to its URI. */
  keepPicture(bytes: Uint8Array<ArrayBuffer>, name: string): Promise<string>;
  /** The content of any local file, such as a picked photo, as Base64. */
  readBase64(uri: string): Promise<string>;
}
