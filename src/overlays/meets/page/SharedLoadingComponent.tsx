import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { ChatLoading } from '~/components/chat';
import { LoadingRows } from '~/components/loading/LoadingRows';
import { BackButton, Bone, Text, TopSpace } from '~/components/ui';
import { TAB_TITLES } from './tabs';

interface Props {
  context: 'meet-detail' | 'meet-chat';
  onBack: () => void;
}

const TABS = ['detail', 'participants', 'matches', 'chat'] as const;

/** The skeleton of a meet page. */
export const SharedLoadingComponent = observer(({ context, onBack }: Props) => (
  <View style={styles.page}>
    <TopSpace extraSpace={4} color={Colors.LIGHTGRAY} />
    <View style={styles.head}>
      <BackButton onPress={onBack} style={styles.back} />
      <View style={styles.name} />
      <View style={styles.tabs} aria-hidden>
        {TABS.map((tab) => (
          <Text key={tab} size={13} numberOfLines={1} color={Colors.DARKGRAY}>
            {i18n.s(TAB_TITLES[tab])}
          </Text>
        ))}
      </View>
    </View>
    {context === 'meet-chat' ? <ChatLoading /> : <Facts />}
  </View>
));

const Facts = () => (
  <LoadingRows>
    <View style={styles.faces}>
      {Array.from({ length: 7 }, (_, place) => (
        <Bone key={place} width={39} height={39} />
      ))}
    </View>
  </LoadingRows>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  head: { backgroundColor: Colors.LIGHTGRAY },
  back: { alignSelf: 'flex-start', marginLeft: scale(6) },
  name: {
    alignSelf: 'center',
    width: scale(200),
    height: verticalScale(18),
    borderRadius: verticalScale(9),
    marginBottom: verticalScale(16),
    backgroundColor: Colors.LIGHTERGRAY,
  },
  tabs: {
    flexDirection: 'row',
    justifyContent: 'space-around',
    alignItems: 'center',
    minHeight: 44,
    paddingHorizontal: scale(8),
    overflow: 'hidden',
  },
  faces: { flexDirection: 'row', gap: scale(6), marginTop: verticalScale(12) },
});
