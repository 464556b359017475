import { Text as PlatformText } from 'react-native';
import { fieldStyles } from './fieldStyles';
import type { MentionText } from './MentionText';

/** The field's text, with mentions in blue. */
export const MentionPieces = ({ text }: { text: MentionText }) =>
  text.pieces.map((piece, place) =>
    typeof piece === 'string' ? (
      piece
    ) : (
      <PlatformText key={place} style={fieldStyles.mention}>
        @{piece.name}
      </PlatformText>
    ),
  );
