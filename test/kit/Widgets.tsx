import { pickDate } from '~/components/dates/pickDate';
import { Button, Colors, Text } from '~/components/ui';
import { Widgets as RootWidgets } from '~/root/Widgets';
import stores from '~/stores';
import { IndicatorTypes } from '~/stores/app';
import { useState } from 'react';
import { Section } from './Section';

/** The global widgets, as the root view renders them. */
export function Widgets() {
  const [answer, setAnswer] = useState('');
  const { ui } = stores.services.app;
  const asks = {
    'Message banner': () => ui.indicate("You're in. See you there!"),
    'Failure banner': () => ui.indicate("That didn't go out.", undefined, undefined, IndicatorTypes.Error),
    Toast: () =>
      ui.toast({
        message: 'Kudos sent',
        isShowIcon: true,
        backgroundColor: Colors.PALEGREEN,
        color: Colors.BLACK,
      }),
    Prompt: () =>
      ui.ask({
        title: 'Enter the score',
        value: '9',
        numeric: true,
        onAnswer: (text) => setAnswer(`Score: ${text}`),
      }),
    'Action sheet': () =>
      ui.showActionSheet({
        title: 'This meet',
        options: [{ text: 'Share', icon: 'ico-share', action: () => setAnswer('Shared') }],
      }),
    'Date and time': () =>
      pickDate({
        timezone: 'Asia/Ho_Chi_Minh',
        date: new Date('2027-01-07T12:00Z'),
        minimumDate: new Date('2027-01-07T11:58Z'),
        onConfirm: (date) => setAnswer(date.toISOString()),
      }),
    'Calendar day': () =>
      ui.showCalendarDatePicker({
        title: 'When does this tag expire?',
        positiveButtonLabel: 'Set expiry',
        negativeOptionString: 'No expiry',
        minDate: new Date(),
        onSelect: (day) => setAnswer(day.toDateString()),
        onNegativeSelect: () => setAnswer('For ever'),
      }),
    'Photo picker': () =>
      ui.showMediaPicker({ title: 'Profile photo' }, (files) => setAnswer(`${files.length} photos`)),
    Loader: () => {
      ui.toggleLoader(true, 'Making teams…');
      setTimeout(() => ui.toggleLoader(false), 2000);
    },
  };
  return (
    <>
      <Section title="Asked for by any page">
        {Object.entries(asks).map(([name, ask]) => (
          <Button key={name} size="sm" type="blue-stroke" label={name} onPress={ask} />
        ))}
        <Text role="status">{answer}</Text>
      </Section>
      <RootWidgets />
    </>
  );
}
