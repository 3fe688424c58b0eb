import { expect, test } from 'vitest';
import { resizeAttempts } from './resizeAttempts';

test.each([
  { photo: [4000, 3000], sizes: ['1600x1200', '1600x1200', '1600x1200', '1120x840', '784x588'] },
  { photo: [1200, 800], sizes: ['1200x800', '1200x800', '1200x800', '1120x747', '784x523'] },
  { photo: [9000, 2], sizes: ['1600x1', '1600x1', '1600x1', '1120x1', '784x1'] },
])('a photo of $photo pixels is tried as $sizes', ({ photo: [width = 0, height = 0], sizes }) => {
  const passes = resizeAttempts(width, height);
  expect(passes.map((pass) => `${pass.width}x${pass.height}`)).toEqual(sizes);
  expect(passes.map(({ quality }) => quality)).toEqual([0.85, 0.7, 0.55, 0.4, 0.4]);
});
