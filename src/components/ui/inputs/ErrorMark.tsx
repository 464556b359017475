import { type ComponentRef, createContext, use, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

/** The marks within a form's scroll view. */
export const ErrorMarks = createContext<Set<ComponentRef<typeof View>> | null>(null);

/** Invisible: rendered in a field while it has an error, so that the form can scroll there. */
export function ErrorMark() {
  const marks = use(ErrorMarks);
  const view = useRef<ComponentRef<typeof View>>(null);
  useLayoutEffect(() => {
    const mark = view.current;
    if (!marks || !mark) return undefined;
    marks.add(mark);
    return () => void marks.delete(mark);
  }, [marks]);
  return <View ref={view} collapsable={false} style={styles.mark} />;
}

const styles = StyleSheet.create({ mark: { position: 'absolute', top: 0 } });
