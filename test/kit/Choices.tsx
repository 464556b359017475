import { useState } from 'react';
import { View } from 'react-native';
import i18n from '~/common/i18n';
import {
  Bone,
  Card,
  ChoicePill,
  Colors,
  MenuRow,
  scale,
  Text,
  TextFilters,
  verticalScale,
} from '~/components/ui';
import { TileGrid } from '~/components/ui/lists/TileGrid';
import { Section } from './Section';

const nothing = () => {};
const AGES = ['J', 'A', 'S'];

/** Selection controls and menu rows. */
export const Choices = () => (
  <>
    <Section title="Choice pill: one answer">
      <Ages />
    </Section>
    <Section title="Choice pill: several answers">
      <Ages isOneOfMany />
    </Section>
    <Section title="Text filters">
      <TextFilters
        initialValue="A"
        options={AGES.map((age) => ({
          value: age,
          label: i18n.s(`common:age.${age}`),
          separate: age === 'J',
        }))}
        onSelect={nothing}
      />
    </Section>
    <Section title="Menu rows in a card">
      <Card>
        <MenuRow icon="ico-bell" label={i18n.s('settings:notifications')} onPress={nothing} />
        <MenuRow icon="ico-share" hideArrow label={i18n.s('common:share')} onPress={nothing} />
        <MenuRow icon="ico-trash" color={Colors.RED} label={i18n.s('common:delete')} onPress={nothing} />
      </Card>
    </Section>
    <Section title="Tile grid">
      <View style={{ height: verticalScale(220) }}>
        <TileGrid
          keyOf={({ id }) => id}
          columns={3}
          sections={AGES.map((key) => ({
            key,
            header: <Heading age={key} />,
            items: [1, 2, 3, 4].map(tile),
          }))}
          renderTile={({ id }) => <Tile id={id} />}
        />
      </View>
    </Section>
  </>
);

function Ages({ isOneOfMany = false }) {
  const [chosen, setChosen] = useState(['A']);
  const toggled = (age: string) =>
    chosen.includes(age) ? chosen.filter((other) => other !== age) : [...chosen, age];
  return (
    <View
      role={isOneOfMany ? 'group' : 'radiogroup'}
      style={{ flexDirection: 'row', flexWrap: 'wrap', gap: scale(8) }}
    >
      {AGES.map((age) => (
        <ChoicePill
          key={age}
          label={i18n.s(`common:age.${age}`)}
          isOneOfMany={isOneOfMany}
          isChosen={chosen.includes(age)}
          onPress={() => setChosen(isOneOfMany ? toggled(age) : [age])}
        />
      ))}
    </View>
  );
}

const tile = (id: number) => ({ id });

const Heading = ({ age }: { age: string }) => (
  <Text type="section" role="heading" style={{ padding: scale(16), backgroundColor: Colors.WHITE }}>
    {i18n.s(`common:age.${age}`)}
  </Text>
);

const Tile = ({ id }: { id: number }) => (
  <View style={{ alignItems: 'center', gap: scale(4) }}>
    <Bone width={64} height={64} />
    <Text type="note">{id}</Text>
  </View>
);
