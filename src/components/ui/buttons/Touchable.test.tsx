/*
 * Checks the rules that decide whether a press reaches its handler: the throttle inside each
 * Touchable, the double tap check across buttons, the disabled state and the screen reader tap.
 * The last cases call `touchArea` directly. The double tap check keeps its last press in module
 * state that outlives a test, so the tap times of a later test must lie well after those of an
 * earlier one.
 */
import { fireEvent, render, screen, userEvent } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';
import { CloseArea } from '../dialogs/CloseArea';
import { Button } from './Button';
import { Touchable } from './Touchable';
import { touchArea } from './touchArea';

const press = (name: string) => userEvent.press(screen.getByRole('button', { name }));

test('a second press within a second is ignored, unless the view re-rendered', async () => {
  const now = jest.spyOn(performance, 'now');
  const onPress = jest.fn();
  const draw = (score: number) => (
    <Touchable aria-label="plus" onPress={() => onPress(score)}>
      <Text>{score}</Text>
    </Touchable>
  );
  const view = await render(draw(1));
  // The press at 5300 is only 300 ms after the first and is dropped. A dropped press does not
  // restart the pause, so 6100 counts from 5000, is 1100 ms later and goes through: two calls.
  for (const time of [5000, 5300, 6100]) {
    now.mockReturnValue(time);
    await press('plus');
  }
  expect(onPress).toHaveBeenCalledTimes(2);
  // The clock still stands at 6100. The press below gets through only because the new render
  // starts with a fresh `lastPress`.
  await view.rerender(draw(2));
  await press('plus');
  expect(onPress).toHaveBeenLastCalledWith(2);
  now.mockRestore();
});

describe('the second tap of a double tap', () => {
  // Position and time are given explicitly, because the double tap check lets a press without a
  // `pageY` through.
  const tap = (name: string, pageY: number, timestamp: number) =>
    fireEvent.press(screen.getByRole('button', { name }), { nativeEvent: { pageX: 300, pageY, timestamp } });

  test('presses no other button, but neighbours and a button that stays can be tapped fast', async () => {
    const pressed: string[] = [];
    const names = ['Next', 'Monday', 'Tuesday'];
    const draw = () => (
      <>
        {names.map((name) => (
          <Touchable key={name} aria-label={name} onPress={() => pressed.push(name)} />
        ))}
      </>
    );
    const view = await render(draw());
    await tap('Next', 100, 1000);
    // Monday is 10 points from Next and 200 ms later, so this tap is swallowed. The next one comes
    // 400 ms after Next, beyond the 350 ms limit. Tuesday follows after only 100 ms, but 20 points
    // away, which is more than the reach of 15.
    await tap('Monday', 110, 1200);
    await tap('Monday', 110, 1400);
    await tap('Tuesday', 130, 1500);
    expect(pressed).toEqual(['Next', 'Monday', 'Tuesday']);
    // Resets Tuesday's throttle. The tap that follows is on the same button, so the double tap
    // check lets it pass too.
    await view.rerender(draw());
    await tap('Tuesday', 130, 1600);
    expect(pressed).toHaveLength(4);
  });

  test('does not confirm the next row, which has moved up', async () => {
    const confirmed: string[] = [];
    function Requests() {
      const [names, setNames] = useState(['Ana', 'Ben', 'Chi']);
      const confirm = (name: string) => {
        confirmed.push(name);
        setNames((left) => left.filter((other) => other !== name));
      };
      return names.map((name) => <Touchable key={name} aria-label={name} onPress={() => confirm(name)} />);
    }
    await render(<Requests />);
    await tap('Ana', 500, 5000);
    // Ben now lies 3 points from where Ana was tapped, 250 ms later. The swallowed tap is not
    // recorded, so the one at 5400 is measured from 5000 and confirms him.
    await tap('Ben', 503, 5250);
    expect(confirmed).toEqual(['Ana']);
    await tap('Ben', 503, 5400);
    expect(confirmed).toEqual(['Ana', 'Ben']);
  });
});

test.each([
  ['disabled', { disabled: true }],
  ['busy', { isBusy: true }],
])('a %s button calls only its handler for disabled presses', async (_, state) => {
  const onPress = jest.fn();
  const onDisabledPress = jest.fn();
  const view = await render(
    <Button label="Join" {...state} onPress={onPress} onDisabledPress={onDisabledPress} />,
  );
  await press('Join');
  // Without `onDisabledPress` the second press must call nothing, so the count stays at one.
  await view.rerender(<Button label="Join" {...state} onPress={onPress} />);
  await press('Join');
  expect(onPress).not.toHaveBeenCalled();
  expect(onDisabledPress).toHaveBeenCalledTimes(1);
});

test("VoiceOver's tap reaches the control itself, not what lies above its middle", async () => {
  const pressed: string[] = [];
  await render(
    <>
      <CloseArea onPress={() => pressed.push('Close')} />
      <Touchable aria-label="Plus" onPress={() => pressed.push('Plus')} />
      <Touchable aria-label="Minus" disabled onPress={() => pressed.push('Minus')} />
    </>,
  );
  // Fired without an event object, so the handler behind it must cope with `undefined`. Minus is
  // disabled and has no such handler.
  for (const control of screen.getAllByRole('button')) await fireEvent(control, 'accessibilityTap');
  expect(pressed).toEqual(['Close', 'Plus']);
});

// A height of 24 lacks 20 points to 44, so 10 go to each side. A height of 48 lacks none. Without
// a height the margin is 6, and all of it moves down: 0 above, 12 below.
test.each([
  ['a small control can be pressed around it', { height: 24 }, { top: 10, bottom: 10 }],
  ['a row takes nothing from the one above it', { minHeight: 48 }, { top: 0, bottom: 0 }],
  ['nor does a row as high as its content', { paddingVertical: 12 }, { top: 0 }],
])('%s', (_, style, area) => expect(touchArea(style).hitSlop).toMatchObject(area));
