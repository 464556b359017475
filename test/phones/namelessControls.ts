import { isHiddenFromAccessibility, screen } from '@testing-library/react-native/pure';
import { Platform, StyleSheet, type ViewStyle } from 'react-native';

type Element = typeof screen.container;

/** Phones leave out a view that neither shows nor does anything itself, and its label with it. */
function isLeftOut({ type, props }: Element): boolean {
  const style = (StyleSheet.flatten(props.style) ?? {}) as ViewStyle;
  const isDrawn = Object.entries(style).some(
    ([name, value]) =>
      /^(background|border\w*Width|boxShadow|elevation|outline|shadow|transform|zIndex)/.test(name) && value,
  );
  return (
    type === 'View' &&
    !props.accessible &&
    !props.testID &&
    !isDrawn &&
    style.overflow !== 'hidden' &&
    (style.opacity ?? 1) === 1
  );
}

/** What a screen reader says for an element: its label, or else all that it contains. */
function spokenName(element: Element | string): string {
  if (typeof element === 'string') return element;
  const { props, children } = element;
  if (isHiddenFromAccessibility(element)) return '';
  const label = props['aria-label'] ?? props.accessibilityLabel;
  if (label && !isLeftOut(element)) return label;
  // Android says what can be reached by itself only there.
  const parts = children.filter(
    (child) => typeof child === 'string' || Platform.OS === 'ios' || !child.props.accessible,
  );
  return parts.map(spokenName).join(' ').trim();
}

/** The controls of which a screen reader would say only that they are buttons, each with the names around it. */
export const namelessControls = (): string[] =>
  screen.container
    .queryAll(({ props }) => props.accessible && props.onClick)
    .filter((control) => !isHiddenFromAccessibility(control) && !spokenName(control))
    .map((control) => {
      let around = control;
      while (around.parent && !spokenName(around)) around = around.parent;
      return `${control.props.role} ${control.props.testID ?? ''} in: ${spokenName(around).slice(0, 200)}`;
    });
