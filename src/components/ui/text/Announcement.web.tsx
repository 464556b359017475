const VISUALLY_HIDDEN = {
  position: 'absolute',
  width: 1,
  height: 1,
  overflow: 'hidden',
  clipPath: 'inset(50%)',
} as const;

export const Announcement = ({ text }: { text: string }) => (
  <div aria-live="polite" style={VISUALLY_HIDDEN}>
    {text}
  </div>
);
