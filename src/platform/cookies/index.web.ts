/** A page can remove only its own cookies. */
export async function clearCookies(): Promise<void> {
  for (const cookie of document.cookie.split('; ')) {
    document.cookie = `${cookie.split('=', 1)[0]}=; path=/; max-age=0`;
  }
}
