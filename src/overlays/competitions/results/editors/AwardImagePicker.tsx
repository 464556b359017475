/*
 * Lets the user pick an award image by category. The picker keeps no state: the open category is
 * the one that contains the current value, and every change goes out through onChange. Switching
 * category therefore also selects an image, the first of the new category, and the tab moves once
 * the owner passes that value back.
 */
import { StyleSheet, View } from 'react-native';
import { AWARD_IMAGE_CATEGORIES } from '~/common/awards';
import i18n from '~/common/i18n';
import { SharedRoundTabComponent } from '~/components/meets/SharedRoundTabComponent';
import { Colors, scale, Tappable } from '~/components/ui';
import { selectedState } from '~/components/ui/buttons/selectedState';
import { AwardPicture } from '../awards/AwardPicture';

const TITLES: Record<string, string | undefined> = {
  trophy: 'trophies',
  ribbon: 'ribbons',
  medal: 'medals',
  crown: 'crowns',
  star: 'stars',
};

/**
 * A category without an entry in TITLES uses its own key as the translation key.
 */
const titleOf = (category: string) =>
  i18n.s(`UpsertCompetitionCustomAwardOverlay:${TITLES[category] ?? category}`);

/**
 * The default also covers a failed lookup, since passing undefined selects the first category.
 * Every category needs at least one image.
 */
export const firstImageOf = (category = AWARD_IMAGE_CATEGORIES[0]!): string =>
  Object.keys(category.items)[0]!;

interface Props {
  /** An image key. One that the catalogue lacks marks no image. */
  value: string | null;
  onChange: (imageKey: string) => void;
}

/** The catalogue's categories, and the images of the chosen one. */
export function AwardImagePicker({ value, onChange }: Props) {
  // With null or an unknown key, the first category is shown and no image is marked.
  const { category_key, items } =
    AWARD_IMAGE_CATEGORIES.find((category) => value !== null && value in category.items) ??
    AWARD_IMAGE_CATEGORIES[0]!;
  // Pressing the open tab must do nothing, or it would replace the chosen image with the
  // category's first.
  const onChangeCategory = (key: string) => {
    if (key !== category_key)
      onChange(firstImageOf(AWARD_IMAGE_CATEGORIES.find((category) => category.category_key === key)));
  };
  // Images have no names, so screen readers get the category title and a number counted from 1.
  return (
    <>
      <SharedRoundTabComponent
        tabs={AWARD_IMAGE_CATEGORIES.map((category) => ({
          key: category.category_key,
          title: titleOf(category.category_key),
          picture: <AwardPicture source={category.items[firstImageOf(category)]} size={18} />,
        }))}
        tabActive={category_key}
        onChangeTab={onChangeCategory}
      />
      <View style={styles.images}>
        {Object.entries(items).map(([key, drawing], index) => (
          <Tappable
            key={key}
            aria-label={`${titleOf(category_key)} ${index + 1}`}
            {...selectedState(key === value)}
            onPress={() => onChange(key)}
            style={[styles.image, key === value && styles.selected]}
          >
            <AwardPicture source={drawing} size={48} />
          </Tappable>
        ))}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  images: { flexDirection: 'row', gap: scale(10), marginBottom: scale(18) },
  image: {
    flex: 1,
    aspectRatio: 1,
    justifyContent: 'center',
    borderWidth: scale(2),
    borderRadius: scale(16),
    borderColor: Colors.LIGHTBLUE,
    backgroundColor: Colors.LIGHTBLUE,
  },
  selected: { borderColor: Colors.GREEN, backgroundColor: Colors.LIGHTGREEN },
});
