import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { type PageTabs, TabPanes } from '~/components/tabs';
import { useScrollToActive } from '~/components/ui/tabs/useScrollToActive';
import { Colors, Header, scale, SideScroll, Tappable, Text, verticalScale } from '~/components/ui';

/** Dark enough for text on yellow, which the palette's blue and white are not. */
const ACTIVE = '#1F22D6';
const INACTIVE = '#5E4708';

interface Props<Key extends string> {
  title: string;
  tabs: PageTabs<Key>;
  backgroundColor?: string;
  footer?: ReactNode;
  onBack: () => void;
  children: (key: Key) => ReactNode;
}

/** The layout of a tutorial: header, a strip of titles, swipeable pages and a footer. */
export const TutorialFrame = observer(
  <Key extends string>({
    title,
    tabs,
    backgroundColor = Colors.YELLOW,
    footer,
    onBack,
    children,
  }: Props<Key>) => {
    const [strip, measure] = useScrollToActive(tabs.active, scale(50));
    return (
      <View style={[styles.page, { backgroundColor }]}>
        <Header
          shadowless
          title={title}
          backgroundColor={backgroundColor}
          containerStyle={{ backgroundColor }}
          left={{ icon: 'ico-long-left-arrow', label: i18n.s('kit:back'), onPress: onBack }}
        />
        <SideScroll ref={strip} style={styles.strip}>
          <View role="tablist" style={styles.titles}>
            {tabs.items.map(({ key, label }) => (
              <Tappable
                key={key}
                role="tab"
                aria-selected={key === tabs.active}
                onPress={() => tabs.select(key)}
                onLayout={measure(key)}
                style={styles.title}
              >
                <Text size={15} weight={700} color={key === tabs.active ? ACTIVE : INACTIVE}>
                  {label}
                </Text>
              </Tappable>
            ))}
          </View>
        </SideScroll>
        <TabPanes tabs={tabs}>{children}</TabPanes>
        {footer}
      </View>
    );
  },
);

const styles = StyleSheet.create({
  page: { flex: 1 },
  strip: { flexGrow: 0, flexShrink: 0 },
  titles: { flexDirection: 'row', paddingHorizontal: scale(6) },
  title: { minHeight: verticalScale(44), justifyContent: 'center', paddingHorizontal: scale(10) },
});
