/*
 * Places a link inside a section title and gives it an accessible name made of both texts, so
 * "Add" under "Sports" is announced as "Add: Sports".
 */
import { StyleSheet } from 'react-native';
import { verticalScale } from '~/common/scaling';
import { LinkButton, SectionTitle } from '~/components/ui';

interface Props {
  title: string;
  link: string;
  onPress: () => void;
}

/** A section title with an "add" link. */
export const SectionHeading = ({ title, link, onPress }: Props) => (
  <SectionTitle title={title} style={styles.row}>
    <LinkButton label={link} aria-label={`${link}: ${title}`} onPress={onPress} />
  </SectionTitle>
);

const styles = StyleSheet.create({
  row: { marginTop: verticalScale(8) },
});
