import type { AwardDrawing } from '~/common/awards';
import { Image, scale } from '~/components/ui';

/** Renders nothing for an award without a drawing. */
export const AwardPicture = ({ source, size }: { source: AwardDrawing | undefined; size: number }) =>
  source !== undefined && (
    <Image
      source={source}
      resizeMode="contain"
      loadingDisabled
      align="center"
      containStyles={{ width: scale(size), height: scale(size) }}
    />
  );
