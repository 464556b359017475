import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { View } from 'react-native';
import { APIResponse } from '~/common/http';
import { getMoment, type ZonedTime } from '~/common/time';
import { MonthCalendar } from '~/components/dates/MonthCalendar';
import {
  AmountField,
  Form,
  FormRow,
  Option,
  RadioGroup,
  RowGroup,
  Setting,
  Stepper,
  SwitchRow,
} from '~/components/forms';
import { TeamBib } from '~/components/participants/TeamBib';
import { Button, Card, Carousel, Colors, scale, TextField } from '~/components/ui';
import { Section } from './Section';

const PRIVACY = [
  { value: 'public', label: 'Public', note: 'Anyone can find it' },
  { value: 'private', label: 'Private', note: 'Only with a link' },
];

const createForm = () =>
  new Form({
    initial: {
      name: '',
      fee: null as number | null,
      players: 4,
      privacy: 'public',
      plusOne: true,
      place: '',
    },
    validate: ({ name, place }) => ({ name: !name && 'Give it a name.', place: !place && 'Pick a place.' }),
    save: async () => new APIResponse(null, 200, {}),
  });

export const Forms = observer(() => {
  const [form] = useState(createForm);
  const [day, setDay] = useState<ZonedTime>(() => getMoment().add(1, 'day'));
  return (
    <>
      <Section title="Form">
        <TextField label="Name" {...form.text('name')} />
        <AmountField label="Fee" locale="vi-VN" {...form.field('fee')} />
        <RowGroup>
          <Setting
            icon="ico-location"
            placeholder="Where?"
            name={form.values.place}
            detail="55C Nguyễn Thị Minh Khai"
            error={form.error('place')}
            action={() => form.set({ place: 'Tao Đàn Sports Club' })}
          />
          <FormRow icon="ico-bibs" title="Players">
            <Stepper label="Players" min={2} max={6} {...form.field('players')} />
          </FormRow>
          <Option
            icon="ico-lock"
            title="How late can players cancel?"
            value="6 hours before the start"
            action={() => {}}
          />
          <SwitchRow icon="ico-plus-fill" title="Bring a +1" {...form.field('plusOne')} />
        </RowGroup>
        <Button label="Save" {...form.button()} />
      </Section>
      <Section title="Radio group">
        <RadioGroup label="Pills" options={PRIVACY} {...form.field('privacy')} />
        <RadioGroup label="Tiles" look="tiles" options={PRIVACY} {...form.field('privacy')} />
        <Card>
          <RadioGroup label="Rows" heading="none" look="rows" options={PRIVACY} {...form.field('privacy')} />
        </Card>
      </Section>
      <Section title="Carousel">
        <Carousel
          items={[Colors.YELLOW, Colors.GREEN, Colors.PURPLE]}
          keyOf={(color) => color}
          renderItem={(color) => <View style={{ height: scale(100), backgroundColor: color }} />}
        />
      </Section>
      <Section title="Team bib" row>
        {['white_team', 'red_team', 'teal_team'].map((team) => (
          <TeamBib key={team} teamId={team} size={26} />
        ))}
      </Section>
      <Section title="Month calendar with a range">
        <MonthCalendar minDate={getMoment()} selected={day} rangeEnd={day.add(3, 'day')} onSelect={setDay} />
      </Section>
    </>
  );
});
