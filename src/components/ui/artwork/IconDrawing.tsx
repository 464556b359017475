import { type ComponentType, createElement, type ReactNode } from 'react';
import parsedIcons from '../../../../assets/parsed-icons.json';
import type { IconName } from '~/common/colors';
import type { IconDrawingProps } from './IconDrawingProps';

// Home shows icons: the package's index would load all its elements, filters and parsers before that.
const Svg: typeof import('react-native-svg').Svg = require('react-native-svg/src/elements/Svg').default;
const elements: Record<string, () => ComponentType<object>> = {
  g: () => require('react-native-svg/src/elements/G').default,
  path: () => require('react-native-svg/src/elements/Path').default,
  circle: () => require('react-native-svg/src/elements/Circle').default,
  ellipse: () => require('react-native-svg/src/elements/Ellipse').default,
  rect: () => require('react-native-svg/src/elements/Rect').default,
};

type Shape = [tag: string, props: object, ...children: Shape[]];

export const icons = parsedIcons as unknown as Record<IconName, { shapes: Shape[]; ink?: string }>;

const draw = ([tag, props, ...children]: Shape, key: number): ReactNode =>
  createElement(elements[tag]!(), { key, ...props }, ...children.map(draw));

export const IconDrawing = ({ name, width, height, color }: IconDrawingProps) => (
  // Sets no fill or stroke: most icons are outlines, which a fill would turn solid.
  <Svg viewBox="0 0 24 24" width={width} height={height} color={color}>
    {icons[name].shapes.map(draw)}
  </Svg>
);
