/*
 * Lays out terms and their descriptions as a scrolling list in a popup card. The title is passed
 * on as the card's label in any case, and `hideTitle` removes only the visible heading. The card's
 * own close control and the button below the list share one callback.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { PopupCard } from '~/components/pages/PopupCard';
import { Colors, type IconName, scale, SvgIcon, Text, verticalScale } from '~/components/ui';

interface Props {
  title: string;
  /** Keeps the title for screen readers only. */
  hideTitle?: boolean;
  /**
   * Drawn inside the heading, so it disappears together with a hidden title.
   */
  icon?: IconName;
  /**
   * Rows are keyed by their index, so two equal terms do not clash.
   */
  definitions: readonly { term: string; description: string }[];
  onClose: () => void;
}

/** A popup that explains a list of terms. */
export const DefinitionsCard = ({ title, hideTitle, icon, definitions, onClose }: Props) => (
  <PopupCard label={title} onClose={onClose} action={{ label: i18n.s('common:close'), onPress: onClose }}>
    {!hideTitle && (
      <View style={styles.heading}>
        <Text type="section" role="heading" style={styles.title}>
          {title}
        </Text>
        {icon && <SvgIcon name={icon} size={20} color={Colors.BLUE} />}
      </View>
    )}
    <ScrollView tabIndex={0} style={styles.scroll} contentContainerStyle={styles.list}>
      {definitions.map(({ term, description }, index) => (
        <View key={index}>
          <Text size={14} weight={700}>
            {term}
          </Text>
          <Text type="note">{description}</Text>
        </View>
      ))}
    </ScrollView>
  </PopupCard>
);

/**
 * `maxHeight` lets a short list take just the height it needs and makes a longer one scroll.
 */
const styles = StyleSheet.create({
  heading: { flexDirection: 'row', alignItems: 'center', gap: scale(8), marginBottom: verticalScale(4) },
  title: { flex: 1 },
  scroll: { maxHeight: verticalScale(340) },
  list: { gap: verticalScale(12) },
});
