/** A page may remove its own cookies only. */
export async function clearCookies(): Promise<void> {
  for (const cookie of document.cookie.split('; ')) {
    document.cookie = `${cookie.split('=', 1)[0]}=; path=/; max-age=0`;
  }
}
