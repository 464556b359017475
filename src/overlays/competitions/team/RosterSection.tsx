import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { scale, SectionTitle } from '~/components/ui';
import { CardGrid } from '../participants/cards/CardGrid';

interface Props {
  title: string;
  /** At the end of the title row. */
  aside?: ReactNode;
  children: ReactNode;
}

/** A titled grid of one team's people, for a page with side padding. */
export const RosterSection = ({ title, aside, children }: Props) => (
  <View>
    <SectionTitle title={title} inset={0}>
      {aside}
    </SectionTitle>
    <View style={styles.grid}>
      <CardGrid>{children}</CardGrid>
    </View>
  </View>
);

const styles = StyleSheet.create({
  grid: { marginHorizontal: scale(-16) },
});
