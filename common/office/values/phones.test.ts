import { expect, test } from 'vitest';
import { isBdMobile, toBdPhoneDigits, toTelNumber } from './phones';

test.each([
  ['01712345678', true, '8801712345678', '+8801712345678'],
  ['+880 1712-345678', true, '8801712345678', '+8801712345678'],
  ['01212345678', false, '8801212345678', '+8801212345678'],
  ['0171234567', false, '880171234567', '+880171234567'],
  ['88017123456789', false, '88017123456789', '+88017123456789'],
  // With a plus in front it would be a number in another country.
  ['1712345678', false, '1712345678', '1712345678'],
  ['+1 555 0100', false, '15550100', '+1 555 0100'],
  ['', false, '', ''],
])('checks and formats the phone number %s', (phone, isMobile, digits, tel) => {
  expect([isBdMobile(phone), toBdPhoneDigits(phone), toTelNumber(phone)]).toEqual([isMobile, digits, tel]);
});
