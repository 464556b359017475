/*
 * The props that the native and web versions of `IconDrawing` share.
 */
import type { IconName } from '~/common/colors';

export interface IconDrawingProps {
  name: IconName;
  width: number;
  height: number;
  color: string;
}
