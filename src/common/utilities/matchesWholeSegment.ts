/**
 * Whether an address or context names something: "meet.5" is in "meet.5" and "meet.5/chat", never in "meet.57".
 * Only ids end where the address divides. A word may go on: "/overlays/chat" is in "/overlays/chats/8".
 */
export function matchesWholeSegment(text: string, fragment: string): boolean {
  if (!fragment) return false;
  const endsInId = /\d[^/?;.&#=]*$/.test(fragment);
  for (let at = text.indexOf(fragment); at >= 0; at = text.indexOf(fragment, at + 1)) {
    const startsWhole = !/\w\w/.test(text.charAt(at - 1) + fragment.charAt(0));
    const endsWhole = !endsInId || /^([/?;.&#]|$)/.test(text.slice(at + fragment.length));
    if (startsWhole && endsWhole) return true;
  }
  return false;
}
