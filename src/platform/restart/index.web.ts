/** Runs the whole program anew. */
export async function restartApp(): Promise<void> {
  window.location.reload();
}
