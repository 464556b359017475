import { useEffect } from 'react';
import { forwardScrolling } from './browser/forwardScrolling';
import { syncWindowTitle } from './browser/syncWindowTitle';

/** Ties the window's title, wheel and scroll keys to the page on top. */
export function BrowserWindow() {
  useEffect(() => syncWindowTitle(), []);
  useEffect(() => forwardScrolling(), []);
  return null;
}
