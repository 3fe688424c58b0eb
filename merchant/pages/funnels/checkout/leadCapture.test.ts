import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createLeadCapture } from './leadCapture';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const NUSRAT = { name: ' Nusrat ', phone: '01711000021', address: ' ' };

test('sends name and phone number once, after a pause in typing and without an address', async () => {
  const sent: object[] = [];
  const capture = createLeadCapture(async (visitor) => sent.push(visitor));

  capture({ ...NUSRAT, phone: '' });
  capture({ ...NUSRAT, phone: '0171' });
  await vi.advanceTimersByTimeAsync(700);
  capture(NUSRAT);
  await vi.advanceTimersByTimeAsync(700);
  expect(sent).toEqual([]);
  await vi.advanceTimersByTimeAsync(100);
  expect(sent).toEqual([{ name: 'Nusrat', phone: '01711000021' }]);

  capture({ ...NUSRAT, name: 'Nusrat' });
  await vi.advanceTimersByTimeAsync(2000);
  capture({ ...NUSRAT, phone: '01711000022' });
  capture({ ...NUSRAT, phone: '01711000022', address: 'House 4' });
  await vi.advanceTimersByTimeAsync(2000);
  capture({ ...NUSRAT, phone: '01711000023' });
  capture(null);
  await vi.advanceTimersByTimeAsync(2000);
  expect(sent).toHaveLength(1);
});

test('sends one request at a time, and retries a failed one only after the next change', async () => {
  const answers: ((arrived: boolean) => void)[] = [];
  const capture = createLeadCapture(
    () =>
      new Promise((resolve, reject) =>
        answers.push((arrived) => (arrived ? resolve(null) : reject(new Error()))),
      ),
  );
  capture(NUSRAT);
  await vi.advanceTimersByTimeAsync(800);
  capture({ ...NUSRAT, name: 'Nusrat Jahan' });
  await vi.advanceTimersByTimeAsync(2000);
  expect(answers).toHaveLength(1);
  answers[0]?.(false);
  await vi.advanceTimersByTimeAsync(2000);
  expect(answers).toHaveLength(1);
  capture(NUSRAT);
  await vi.advanceTimersByTimeAsync(800);
  expect(answers).toHaveLength(2);
});
