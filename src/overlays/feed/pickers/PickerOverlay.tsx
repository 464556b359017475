import type { ReactNode } from 'react';
import { BaseOverlay } from '~/components/base';
import { SelectRow } from './SelectRow';

export interface PickedRow {
  /** The id of the club or the user. */
  id: string;
  name: string;
}

/** The base of the pickers that hand one club or player to the post editor. */
export class PickerOverlay extends BaseOverlay<{ selectedIds?: readonly string[] }> {
  private isDone = false;

  protected renderChoice(row: PickedRow, picture: ReactNode) {
    const isSelected = this.route.data.selectedIds?.includes(row.id);
    return (
      <SelectRow
        picture={picture}
        name={row.name}
        isSelected={isSelected}
        onSelect={() => this.choose(row)}
      />
    );
  }

  private choose(row: PickedRow): void {
    if (this.isDone) return;
    this.isDone = true;
    this.route.callback?.(row);
    void this.close();
  }
}
