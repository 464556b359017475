export interface Row {
  what: string;
  unit: string;
  value: number;
  /** The baseline, measured in the same run and the same unit. */
  against: [value: number, what: string];
  /** The highest ratio that is good enough. */
  target?: number;
  /** A target for the value itself. */
  limit?: number;
  /** What it would take to reach a target that is missed on purpose. */
  remedy?: string;
}

export const median = (values: number[]) => values.toSorted((a, b) => a - b)[values.length >> 1]!;

const amount = (value: number, unit: string) =>
  `${value.toLocaleString('en-US', { maximumFractionDigits: value < 20 ? 1 : 0 })} ${unit}`.trim();

function cellsOf({
  what,
  unit,
  value,
  against: [other, name],
  target,
  limit,
  remedy = 'missed',
}: Row): string[] {
  const ratio = (value / other).toFixed(value < other ? 2 : 1);
  const goal = limit === undefined ? String(target ?? '') : amount(limit, unit);
  const isMissed = Number(ratio) > (target ?? Infinity) || value > (limit ?? Infinity);
  return [
    what,
    amount(value, unit),
    `${amount(other, unit)}, ${name}`,
    ratio,
    isMissed ? `${goal}, ${remedy}` : goal,
  ];
}

/** Aligned as the formatter aligns it, so that it can be pasted into docs/performance.md. */
export function markdownTable(rows: Row[]): string {
  const head = ['What', 'The app', 'Compared with', 'Ratio', 'Target'];
  const body = rows.map(cellsOf);
  const widths = head.map((title, column) =>
    Math.max(title.length, ...body.map((cells) => cells[column]!.length)),
  );
  return [head, widths.map((width) => '-'.repeat(width)), ...body]
    .map((cells) => `| ${cells.map((cell, column) => cell.padEnd(widths[column]!)).join(' | ')} |`)
    .join('\n');
}
