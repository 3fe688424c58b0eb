import { QueryClient } from '@tanstack/react-query';
import { expect, test, vi } from 'vitest';
import { newIn } from '../../calls/retry';
import { defineChange } from './defineChange';
import { sendChange } from './sendChange';

test('reloads the affected data after an error response', async () => {
  const refusal = new Error('Somebody has shipped it.');
  const change = defineChange({
    send: (_: number) => Promise.reject(refusal),
    invalidates: (id: number) => [['orders', id]],
    retry: 'idempotent',
  });
  const queryClient = new QueryClient();
  queryClient.setQueryData(['orders', 7], 'confirmed');
  await expect(sendChange(queryClient, change, 7)).rejects.toBe(refusal);
  await vi.waitFor(() => expect(queryClient.getQueryState(['orders', 7])?.isInvalidated).toBe(true));
});

test('requests the list before a change only if the page has no current copy', async () => {
  let readings = 0;
  const list = async () => {
    readings++;
    return [{ id: 4 }];
  };
  const change = defineChange({
    send: async (_: string) => ({ id: 5 }),
    invalidates: () => [['rows']],
    retry: newIn(list, () => true),
  });
  const queryClient = new QueryClient();
  await queryClient.fetchQuery({ queryKey: ['rows'], queryFn: list });
  await sendChange(queryClient, change, 'Tea');
  expect(readings).toBe(1);
  // What the page holds is now older than the change.
  await sendChange(queryClient, change, 'Tea');
  expect(readings).toBe(2);
});
