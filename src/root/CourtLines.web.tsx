import { Colors } from '~/common/colors';
import { window as column } from '~/common/scaling';

const WHOLE = { position: 'absolute', inset: 0, width: '100%', height: '100%' } as const;

/** In a wide window, court lines fill the background around the app. */
export const CourtLines = () =>
  window.innerWidth > column.width && (
    <svg
      aria-hidden
      viewBox="0 0 1280 800"
      preserveAspectRatio="xMidYMid slice"
      stroke={Colors.WHITE}
      strokeWidth={8}
      fill="none"
      style={WHOLE}
    >
      <path d="M0 660H1280M0 140H1280M210 -10V810M1070 -10V810" />
      <circle cx={640} cy={400} r={330} />
    </svg>
  );
