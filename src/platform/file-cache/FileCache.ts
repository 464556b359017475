/** Files that the system may remove whenever it needs room. */
export interface FileCache {
  /** Keeps a picture under this name and resolves to the address at which an image view finds it. */
  keepPicture(bytes: Uint8Array<ArrayBuffer>, name: string): Promise<string>;
  /** The content of any local file, such as a picked photo, as Base64. */
  readBase64(uri: string): Promise<string>;
}
