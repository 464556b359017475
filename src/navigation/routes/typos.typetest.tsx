// Compiled by `tsc`, never run. If one of these typos compiles again, its directive fails the check.
import { BaseOverlay } from '~/components/base';
import { Button } from '~/components/ui';
import { overlay } from './rows';

class Player extends BaseOverlay<{ userId: string }> {
  readonly userId = this.route.data.userId;
  // @ts-expect-error The key is misspelt.
  readonly misspelt = this.route.data.userID;
}

export class WithoutData extends BaseOverlay {
  // @ts-expect-error The page declares no route data.
  readonly userId = this.route.data.userId;
}

class NumericId extends BaseOverlay<{ userId: number }> {}

export const rows = [
  overlay('/example/:userId(/:tab)', async () => ({ default: Player })),
  // @ts-expect-error The page doesn't declare `playerId`.
  overlay('/example/:playerId', async () => ({ default: Player })),
  // @ts-expect-error The page doesn't declare the optional `pane`.
  overlay('/example/:userId(/:pane)', async () => ({ default: Player })),
  // @ts-expect-error Path parameters are strings.
  overlay('/example/:userId', async () => ({ default: NumericId })),
];

// @ts-expect-error The type is misspelt.
export const button = <Button type="blue-strok" />;
