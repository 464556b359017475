import i18n from '~/common/i18n';
import { Colors, Text } from '~/components/ui';

/** The palette's green and orange are fills; these are dark enough for small text on white. */
export const TONES = {
  green: '#137A43',
  orange: '#9E5C00',
  blue: Colors.BLUE,
  red: '#C93204',
  gray: Colors.DARKGRAY,
};

export interface PlayerStatus {
  textKey: string;
  tone: keyof typeof TONES;
}

/** A player's status in a club, meet or competition, as one word. */
export const StatusText = ({ status, size = 12 }: { status: PlayerStatus; size?: number }) => (
  <Text size={size} weight={700} color={TONES[status.tone]} align="center">
    {i18n.s(status.textKey)}
  </Text>
);
