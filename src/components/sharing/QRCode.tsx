import qrcode from 'qrcode-generator';
import type { Ref } from 'react';
import Svg, { Circle, ClipPath, Defs, Image, Path, Rect } from 'react-native-svg';
import { Colors } from '~/common/colors';

interface Props {
  text: string;
  size: number;
  /** In the middle. To be found in the picture of the code, it comes as data and not as an address. */
  logo: string | null;
  ref?: Ref<Svg>;
}

/** A quarter of the code may be hidden or dirty: the logo covers a tenth. */
const REPAIR = 'Q';
/** Cameras want a rim, in dots. */
const RIM = 2;

/** All dark dots as one drawing. */
function dots(text: string): { path: string; count: number } {
  const code = qrcode(0, REPAIR);
  code.addData(text);
  code.make();
  const count = code.getModuleCount();
  let path = '';
  for (let row = 0; row < count; row += 1)
    for (let column = 0; column < count; column += 1)
      if (code.isDark(row, column)) path += `M${column} ${row}h1v1h-1z`;
  return { path, count };
}

/** A link that others read from the screen with their camera. */
export function QRCode({ text, size, logo, ref }: Props) {
  const { path, count } = dots(text);
  const middle = count / 2;
  const radius = count / 8;
  return (
    <Svg
      ref={ref}
      width={size}
      height={size}
      viewBox={`${-RIM} ${-RIM} ${count + 2 * RIM} ${count + 2 * RIM}`}
    >
      <Rect x={-RIM} y={-RIM} width={count + 2 * RIM} height={count + 2 * RIM} fill={Colors.WHITE} />
      <Path d={path} fill={Colors.BLACK} />
      {logo && (
        <>
          <Defs>
            <ClipPath id="logo">
              <Circle cx={middle} cy={middle} r={radius} />
            </ClipPath>
          </Defs>
          <Circle cx={middle} cy={middle} r={radius + 1} fill={Colors.WHITE} />
          <Image
            href={logo}
            x={middle - radius}
            y={middle - radius}
            width={2 * radius}
            height={2 * radius}
            preserveAspectRatio="xMidYMid slice"
            clipPath="url(#logo)"
          />
        </>
      )}
    </Svg>
  );
}
