export interface BackKeyHandlers {
  /** Android's back key. False leaves the press to the system, which closes the app. */
  onPress(): boolean;
  /** The browser's Back. False leaves the app. */
  onBack(): Promise<boolean>;
  /** The browser's Forward, with the URL of the history entry. */
  onForward(uri: string): Promise<void>;
  onEscape(): void;
}

/** System back navigation: Android's back key, or a browser's history buttons. */
export interface BackKey {
  listen(handlers: BackKeyHandlers): () => void;
  /**
   * Updates the address bar, if there is one. `depth` is how many times Back can be pressed within the app.
   */
  showAddress(uri: string, depth: number): void;
}
