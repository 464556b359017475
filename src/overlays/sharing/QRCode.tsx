import qrcode from 'qrcode-generator';
import type { Ref } from 'react';
import Svg, { Circle, ClipPath, Defs, Image, Path, Rect } from 'react-native-svg';
import { Colors } from '~/common/colors';

interface Props {
  text: string;
  size: number;
  /** The centre logo. A data URL, because a remote image would be missing from the exported picture. */
  logo: string | null;
  ref?: Ref<Svg>;
}

/** Error correction level Q tolerates a quarter of the code being hidden; the logo covers a tenth. */
const REPAIR = 'Q';
/** The quiet zone that scanners need, in modules. */
const RIM = 2;

/** All dark modules as one path. */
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

/** A link as a QR code. */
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
