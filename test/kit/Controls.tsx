import { useState } from 'react';
import { View } from 'react-native';
import i18n from '~/common/i18n';
import { StatusColors } from '~/common/colors';
import {
  Badge,
  BaseStyles,
  Button,
  CheckBox,
  CircularRightArrowButton,
  Colors,
  FilterChip,
  IconButton,
  StatusPill,
  SwitchBar,
  Tabs,
  Tag,
  Text,
  Tick,
} from '~/components/ui';
import { Section } from './Section';

const nothing = () => {};

export const Controls = () => (
  <>
    <Buttons />
    <RoundButtons />
    <Choices />
    <Marks />
    <TabRows />
  </>
);

function Buttons() {
  const [reason, setReason] = useState('');
  return (
    <>
      <Section title="Button">
        <Button label={i18n.s('MeetDetailOverlay:join_meet')} onPress={nothing} />
        <Button type="blue-stroke" label={i18n.s('OnboardWelcomeOverlay:have_club_code')} onPress={nothing} />
      </Section>
      <Section title="Button, sm" row>
        <Button size="sm" label={i18n.s('common:share')} onPress={nothing} />
        <Button
          size="sm"
          type="blue-stroke"
          iconLeft="ico-chat"
          label={i18n.s('common:chat')}
          onPress={nothing}
        />
        <Button size="sm" type="red-stroke" label={i18n.s('common:cant_go')} onPress={nothing} />
        <Button
          size="sm"
          type="green-bg"
          iconLeft="ico-checkmark"
          label={i18n.s('common:confirm')}
          onPress={nothing}
        />
        <Button size="sm" type="pale-red-bg" label={i18n.s('common:remove')} onPress={nothing} />
        <Button size="sm" type="red-bg" label={i18n.s('common:decline')} onPress={nothing} />
      </Section>
      <Section title="Button, xs" row>
        <Button size="xs" label={i18n.s('common:accept')} onPress={nothing} />
        <Button
          size="xs"
          type="blue-stroke"
          label={i18n.s('MeetDetailOverlay:see_schedule')}
          onPress={nothing}
        />
        <Button size="xs" type="gray" label={i18n.s('common:full')} onPress={nothing} />
      </Section>
      <Section title="Busy, disabled, disabled with a reason" row>
        <Button size="sm" isBusy label={i18n.s('common:confirm')} onPress={nothing} />
        <Button size="sm" disabled label={i18n.s('common:save')} onPress={nothing} />
        <Button
          size="sm"
          disabled
          iconLeft="ico-lock"
          label="4.0+"
          onPress={nothing}
          onDisabledPress={() => setReason(i18n.s('common:all_level'))}
        />
        <Text type="note">{reason}</Text>
      </Section>
    </>
  );
}

const RoundButtons = () => (
  <Section title="Round button and icon button" row>
    <CircularRightArrowButton onPress={nothing} />
    <CircularRightArrowButton disabled onPress={nothing} />
    <CircularRightArrowButton isBusy onPress={nothing} />
    <IconButton icon="ico-bell" label={i18n.s('settings:notifications')} onPress={nothing} />
    <IconButton isBusy icon="ico-more" label={i18n.s('common:more')} onPress={nothing} />
  </Section>
);

function Choices() {
  const [isOn, setOn] = useState(true);
  const turn = () => setOn(!isOn);
  const label = i18n.s('settings:notifications');
  return (
    <Section title="Check box and switch" row style={{ gap: 22 }}>
      <CheckBox selected={isOn} action={turn} aria-label={label} />
      <CheckBox selected={!isOn} action={turn} aria-label={label} />
      <SwitchBar isActive={isOn} onSwitch={turn} aria-label={label} />
      <SwitchBar isActive={!isOn} onSwitch={turn} aria-label={label} />
      <SwitchBar size="sm" isActive={isOn} onSwitch={turn} aria-label={label} />
    </Section>
  );
}

function Marks() {
  const [isFiltered, setFiltered] = useState(true);
  return (
    <>
      <Section title="Status, solid" row>
        <Tick />
        <StatusPill label={i18n.s('common:joining')} color={StatusColors.in} />
        <StatusPill label={i18n.s('common:invited')} color={StatusColors.answerWanted} />
        <StatusPill label={i18n.s('common:requested')} color={Colors.BLUE} />
        <StatusPill label={i18n.s('common:full')} color={StatusColors.full} />
        <StatusPill label={i18n.s('common:cancelled')} color={StatusColors.stopped} />
        <StatusPill label={i18n.s('common:hold')} color={StatusColors.notConcerned} />
      </Section>
      <Section title="Status, outlined" row>
        <StatusPill outlined label={i18n.s('common:joining')} color={Colors.MEDIUMGREEN} />
        <StatusPill outlined label={i18n.s('common:waitlisted')} color={StatusColors.waiting} />
        <StatusPill outlined label={i18n.s('common:requested')} color={Colors.BLUE} />
        <StatusPill outlined label={i18n.s('common:cant_go')} color={StatusColors.stopped} />
      </Section>
      <Section title="Tag, badge" row>
        <Tag>{i18n.s('MeetDetailParticipantsComponent:guest')}</Tag>
        <Tag color="green">{i18n.s('common:paid')}</Tag>
        <Tag color="yellow">{i18n.s('common:late')}</Tag>
        <Tag color="green" size="sm">
          {i18n.s('common:paid')}
        </Tag>
        <Badge count={3} />
        <Badge count={128} />
      </Section>
      <Section title="Filter chip" row>
        <FilterChip label={i18n.s('filters:dates')} onPress={nothing} />
        <FilterChip
          isOn={isFiltered}
          label={`${i18n.s('common:sports')} · 3`}
          onPress={() => setFiltered(!isFiltered)}
        />
        <FilterChip icon="ico-home" label={i18n.s('common:community')} onPress={nothing} />
      </Section>
    </>
  );
}

function TabRows() {
  const [active, setActive] = useState('joining');
  const tabs = [
    { key: 'joining', label: i18n.s('common:joining') },
    { key: 'active', label: i18n.s('HomeScreen:active') },
    { key: 'hidden', label: i18n.s('HomeScreen:hidden') },
    { key: 'past', label: i18n.s('HomeScreen:past') },
  ];
  return (
    <Section title="Tabs">
      <View style={BaseStyles.bgWhite}>
        <Tabs tabs={tabs} active={active} onSelect={setActive} color={Colors.GREEN} />
      </View>
      <View style={[BaseStyles.bgYellow, BaseStyles.pt8]}>
        <Tabs onHead tabs={tabs} active={active} onSelect={setActive} />
      </View>
    </Section>
  );
}
