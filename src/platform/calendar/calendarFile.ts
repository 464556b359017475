import type { StoredEvent } from './Calendar';

const moment = (date: Date) => date.toISOString().replace(/[-:]|\.\d+/g, '');

const escaped = (text: string) => text.replace(/[\\;,]/g, '\\$&').replace(/\r?\n/g, '\\n');

/**
 * Folds a line to the limit of 75 bytes. Continuation lines start with a space. A character takes at most
 * four bytes.
 */
function folded(line: string): string {
  const letters = [...line];
  const lines: string[] = [];
  let current = '';
  let bytes = 0;
  for (const letter of letters) {
    const size = new TextEncoder().encode(letter).length;
    if (bytes + size > 74) {
      lines.push(current);
      current = '';
      bytes = 0;
    }
    current += letter;
    bytes += size;
  }
  return [...lines, current].join('\r\n ');
}

/** One event in iCalendar format (RFC 5545). */
export function calendarFile({ id, title, startDate, endDate, location, notes, url }: StoredEvent): string {
  const lines = [
    'BEGIN:VCALENDAR',
    'VERSION:2.0',
    'PRODID:-//Zumaro//Zumaro//EN',
    'BEGIN:VEVENT',
    `UID:${id}`,
    `DTSTAMP:${moment(new Date())}`,
    `DTSTART:${moment(startDate)}`,
    `DTEND:${moment(endDate)}`,
    `SUMMARY:${escaped(title)}`,
    `LOCATION:${escaped(location)}`,
    `DESCRIPTION:${escaped(notes)}`,
    `URL:${url}`,
    'END:VEVENT',
    'END:VCALENDAR',
  ];
  return lines.map((line) => `${folded(line)}\r\n`).join('');
}
