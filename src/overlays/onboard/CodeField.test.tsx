import { fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { CodeField } from './CodeField';

test.each([
  ['K7MPX', 'K7MPX'],
  ['kư7đ', 'kW7DD'],
  ['Ứ2', 'WS2'],
])('%s of a Telex keyboard is the code %s', async (typed, code) => {
  const onChange = jest.fn();
  await render(<CodeField ref={createRef()} label="Code" length={5} value="" onChange={onChange} />);
  await fireEvent.changeText(screen.getByLabelText('Code'), typed);
  expect(onChange).toHaveBeenCalledWith(code);
});
