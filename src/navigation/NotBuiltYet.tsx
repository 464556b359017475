/*
 * Makes loaders for placeholder pages. `notBuiltYet(name)` returns an async function that resolves
 * to `{ default: class }`, the shape of a dynamic import, so a route row can take it in place of
 * `() => import(...)`. Each load creates a new class, which passes its readable name and its own
 * `close` to the stateless `Page`.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { safeTopSpace, scale } from '~/common/scaling';
import { BaseOverlay } from '~/components/base';
import { Button, Text } from '~/components/ui';

/** "PlayerProfileOverlay" reads as "Player profile". */
const readable = (name: string) =>
  name
    .replace(/(Overlay|Screen|Component|Pane)s?$/, '')
    .replaceAll(/([a-z])([A-Z])/g, '$1 $2')
    .replace(/^(.)(.*)$/, (_, first: string, rest: string) => first + rest.toLowerCase());

const Page = ({ title, onBack }: { title: string; onBack?: () => void }) => (
  <View style={styles.page}>
    <Text size={24} weight={800} align="center" role="heading">
      {title}
    </Text>
    <Text size={14} weight={500} align="center" color={Colors.DARKGRAY}>
      {i18n.s('navigation:being_built')}
    </Text>
    {onBack && <Button size="sm" label={i18n.s('navigation:back')} onPress={onBack} />}
  </View>
);

/** Stands in the route table for a page that nobody has built yet: it says so and leads back. */
export const notBuiltYet = (name: string) => async () => ({
  default: class extends BaseOverlay<Record<string, string>> {
    /**
     * Keeps the raw name; only the title is made readable. "ShareActivity" has no suffix to strip
     * and is shown as "Share activity".
     */
    override componentName = name;
    override template() {
      return <Page title={readable(name)} onBack={this.close} />;
    }
  },
});

/**
 * `paddingTop` takes precedence over `padding` on the top edge, so that side gets the safe space
 * and the others the scaled 24.
 */
const styles = StyleSheet.create({
  page: {
    flex: 1,
    gap: scale(12),
    alignItems: 'center',
    justifyContent: 'center',
    padding: scale(24),
    paddingTop: safeTopSpace,
    backgroundColor: Colors.LIGHTBLUE,
  },
});
