import { useEffect, useRef } from 'react';
import { announce } from './announce';

/** Screen readers say the text whenever it changes. It is not on the screen. */
export function Announcement({ text }: { text: string }) {
  const last = useRef(text);
  useEffect(() => {
    if (text && text !== last.current) announce(text);
    last.current = text;
  }, [text]);
  return null;
}
