import { observable } from 'mobx';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useId } from 'react';

/** The app's window, and above it the open dialogs. */
const windows = observable.array<string>();
const content = observable.box<ReactNode>(null, { deep: false });

export const isDialogOpen = () => windows.length > 1;

/** Shows this above everything else. */
export const showOnTop = (view: ReactNode) => content.set(view);

/**
 * On phones each dialog is a window of its own, above everything that the app's window shows. So each has this
 * outlet, and the topmost one renders the message banner.
 */
export const TopWindow = observer(() => {
  const id = useId();
  useEffect(() => {
    windows.push(id);
    return () => void windows.remove(id);
  }, [id]);
  return windows.at(-1) === id ? <>{content.get()}</> : null;
});
