import { type PropsWithChildren, useLayoutEffect, useRef } from 'react';
import { View } from 'react-native';

/**
 * The copy of a section heading that stays at the top. Screen readers and the Tab key stop only at the heading in the
 * list. `inert` would also ignore taps.
 */
export function StickyCopy({ children }: PropsWithChildren) {
  const copy = useRef<HTMLElement>(null);
  useLayoutEffect(() => {
    const controls = copy.current!.querySelectorAll<HTMLElement>('a, button, input, [tabindex]');
    for (const control of controls) control.tabIndex = -1;
  });
  return (
    <View ref={copy as never} aria-hidden>
      {children}
    </View>
  );
}
