import { type ComponentRef, useEffect, useRef, useState } from 'react';
import { ScrollView, type ScrollViewProps, type View } from 'react-native';
import { ErrorMarks } from '~/components/ui/inputs/ErrorMark';
import { focusField } from '~/components/ui/inputs/markedField';
import { registerForm } from './firstError';

/** Marks the view around fields and their submit button. Escape closes no page in which such a form was changed. */
export const submittedForm = { dataSet: { form: '' } } as object;

/** The same while it has a draft that stays when its page is closed. Only a reload of the browser would lose that. */
export const formWithDraft = { dataSet: { form: 'draft' } } as object;

/** Keeps the label above a field with an error in view. */
const ABOVE_ERROR = 60;

const placeOf = (view: Pick<ComponentRef<typeof View>, 'measureInWindow'>) =>
  new Promise<{ top: number; height: number }>((resolve) =>
    view.measureInWindow((_x, top, _width, height) => resolve({ top, height })),
  );

/** The scroll view of a form, on a page or in a sheet. `showFirstError` scrolls it to the first field with an error, which
 * gets the focus in browsers. */
export function FormScroll({ children, ...props }: ScrollViewProps) {
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const [errors] = useState(() => new Set<ComponentRef<typeof View>>());
  useEffect(
    () =>
      registerForm(async () => {
        const view = scroller.current;
        if (!view || !errors.size) return;
        const [content, frame] = [view.getInnerViewRef(), view.getNativeScrollRef()];
        if (!content || !frame) return;
        const marks = [...errors];
        const [start, shown, ...places] = await Promise.all([content, frame, ...marks].map(placeOf));
        const tops = places.map(({ top }) => top);
        const first = Math.min(...tops);
        const isInView = first > shown!.top && first < shown!.top + shown!.height / 2;
        if (!isInView) view.scrollTo({ y: Math.max(0, first - start!.top - ABOVE_ERROR) });
        focusField(marks[tops.indexOf(first)]!);
      }),
    [errors],
  );
  return (
    <ScrollView keyboardShouldPersistTaps="handled" {...props} ref={scroller}>
      <ErrorMarks value={errors}>{children}</ErrorMarks>
    </ScrollView>
  );
}
