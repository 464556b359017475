/** Compares versions such as "1.10.2" number by number. */
export function isNewerVersion(offered: string, installed: string): boolean {
  const theirs = offered.split('.');
  const ours = installed.split('.');
  for (let i = 0; i < Math.max(theirs.length, ours.length); i++) {
    // A missing or non-numeric part counts as 0: "1.2" equals "1.2.0", while "1.10" beats "1.9"
    // because 10 - 9 is positive.
    const difference = (parseInt(theirs[i] ?? '', 10) || 0) - (parseInt(ours[i] ?? '', 10) || 0);
    if (difference) return difference > 0;
  }
  return false;
}
