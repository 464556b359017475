import { type ComponentRef, createContext, use, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { VisuallyHidden } from '../text/VisuallyHidden';
import { markField } from './markedField';

/** The marks within a form's scroll view. */
export const ErrorMarks = createContext<Set<ComponentRef<typeof View>> | null>(null);

/**
 * Invisible: rendered in a field while it has an error, so that the form can scroll there. With `isMissing` screen
 * readers hear that the value is missing, which sighted people see by the colour.
 */
export function ErrorMark({ isMissing }: { isMissing?: boolean }) {
  const marks = use(ErrorMarks);
  const view = useRef<ComponentRef<typeof View>>(null);
  useLayoutEffect(() => {
    const mark = view.current;
    if (!marks || !mark) return undefined;
    marks.add(mark);
    const unmarkField = markField(mark);
    return () => {
      marks.delete(mark);
      unmarkField();
    };
  }, [marks]);
  return (
    <View ref={view} collapsable={false} style={styles.mark}>
      {isMissing && <VisuallyHidden>{i18n.s('kit:missing')}</VisuallyHidden>}
    </View>
  );
}

const styles = StyleSheet.create({ mark: { position: 'absolute', top: 0 } });
