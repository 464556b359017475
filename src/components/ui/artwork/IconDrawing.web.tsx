import icons from '../../../../assets/icons.json';
import type { IconDrawingProps } from './IconDrawingProps';

export { icons };

/**
 * Lets the browser parse the SVG, which takes less than half the time of a JS parser and a React element per
 * path.
 */
export const IconDrawing = ({ name, width, height, color }: IconDrawingProps) => (
  <svg
    aria-hidden
    viewBox="0 0 24 24"
    width={width}
    height={height}
    color={color}
    dangerouslySetInnerHTML={{ __html: icons[name].svg }}
  />
);
