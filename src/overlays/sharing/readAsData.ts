/** Fetches a URL as a data URL. */
export async function readAsData(url: string): Promise<string> {
  const reply = await fetch(url);
  // fetch resolves even for statuses such as 404, so without this check an error page would be
  // encoded as if it were the picture.
  if (!reply.ok) throw new Error(`The picture answered ${reply.status}`);
  const content = await reply.blob();
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(content);
  });
}
