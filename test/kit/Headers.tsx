import i18n from '~/common/i18n';
import {
  Button,
  Footer,
  Header,
  MinNumPhoneMatcher,
  OverlayHeader,
  OverlayLargeHeader,
  ScreenHeader,
  Text,
} from '~/components/ui';
import { Hyperlink } from '~/components/ui/links/Hyperlink';
import { Section } from './Section';

const nothing = () => {};
const share = { icon: 'ico-share', action: nothing } as const;
const LONG = 'Đánh đôi tối thứ năm ở Tao Đàn';

export const Headers = () => (
  <>
    <Section title="Screen header">
      <ScreenHeader
        title={i18n.s('navigation:community')}
        buttons={[
          { key: 'search', icon: 'ico-search', label: i18n.s('common:search'), action: nothing },
          {
            key: 'bell',
            icon: 'ico-bell',
            label: i18n.s('settings:notifications'),
            action: nothing,
            hasBadge: true,
          },
        ]}
      />
      <ScreenHeader title={LONG} subtitle="Tao Đàn" icon="ico-pickleball" showBackButton />
    </Section>
    <Section title="Overlay header">
      <OverlayHeader
        showBackButton
        title={i18n.s('common:details')}
        subtitle="Tao Đàn"
        buttons={[
          { ...share, label: i18n.s('common:share') },
          { text: i18n.s('common:save'), action: nothing },
        ]}
        onBack={nothing}
      />
      <OverlayHeader showBackButton title={LONG} onBack={nothing} />
    </Section>
    <Section title="Large header">
      <OverlayLargeHeader
        showBackButton
        showCloseButton
        backText={i18n.s('common:community')}
        title={i18n.s('common:members')}
        subtitle="Tao Đàn Smash Club"
        onClose={nothing}
      />
    </Section>
    <Section title="Header">
      <Header
        title={i18n.s('common:edit')}
        left={{ text: i18n.s('common:cancel'), onPress: nothing }}
        right={{ text: i18n.s('common:save'), onPress: nothing }}
      />
      <Header isLoading title="" right={{ text: i18n.s('common:save') }} />
    </Section>
    <Section title="Footer">
      <Footer>
        <Button label={i18n.s('common:save')} onPress={nothing} />
      </Footer>
    </Section>
    <Section title="Text with links">
      <Hyperlink
        rules={[MinNumPhoneMatcher]}
        text="Courts 3 and 4, see www.zumaro.app/m/AB1?at=x9. Ask linh@zumaro.app or call 0903123456."
      />
    </Section>
    <Section title="Type">
      <Text type="screenTitle">Chỉnh sửa buổi chơi</Text>
      <Text type="largeTitle">Linh Trần</Text>
      <Text type="header">Buổi chơi tối thứ năm</Text>
      <Text type="clubName">Tao Đàn Smash Club</Text>
      <Text type="section">Next up</Text>
      <Text type="item">Đánh đôi tối thứ năm</Text>
      <Text type="time">6:00 pm</Text>
      <Text type="body">Bring a white and a dark shirt. We play on courts 3 and 4.</Text>
      <Text type="note">Trung tâm TDTT Nguyễn Du · 1,2 km</Text>
      <Text type="groupLabel">Confirmed • 9/16</Text>
      <Text type="badge">Joining</Text>
    </Section>
  </>
);
