import { fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { CodeField } from './CodeField';

test.each([
  ['K7MPX', 'K7MPX'],
  ['kư7đ', 'kW7DD'],
  ['Ứ2', 'WS2'],
  ['BÝ47', 'BYS47'],
  [
    'Join Smash on Zumaro! Use the club code BYS47 when you sign up, or search for it in Discover.\nhttps://zumaro.app/clubs/@bcdfg',
    'BYS47',
  ],
  [
    'Vào Từng Bước trên Zumaro nhé! Nhập mã CLB K7MPX khi đăng ký, hoặc tìm mã này trong mục Khám phá.',
    'K7MPX',
  ],
  [' K7MPX ', 'K7MPX'],
  ['K7MPX2', 'K7MPX'],
])('"%s" is the code %s', async (typed, code) => {
  const onChange = jest.fn();
  await render(<CodeField ref={createRef()} label="Code" length={5} value="" onChange={onChange} />);
  await fireEvent.changeText(screen.getByLabelText('Code'), typed);
  expect(onChange).toHaveBeenCalledWith(code);
});
