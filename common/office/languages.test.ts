import { notifications } from '@mantine/notifications';
import i18n from 'i18next';
import { afterEach, expect, test, vi } from 'vitest';
import { startLanguages } from './languages';

const shown = vi.spyOn(notifications, 'show').mockReturnValue('');
afterEach(() => shown.mockClear());

/** A loader of texts whose requests the test resolves or rejects. */
function deferred(texts: object) {
  const calls: { come(): void; fail(): void }[] = [];
  const load = () =>
    new Promise<object>((resolve, reject) =>
      calls.push({ come: () => resolve(texts), fail: () => reject(new Error('cut line')) }),
    );
  return { load, calls };
}

function start(pieces: Record<string, (() => Promise<object>)[]>) {
  const keep = vi.fn();
  const { chooseLanguage } = startLanguages({
    namespace: 'test',
    english: { save: 'Save', close: 'Close' },
    loadersFor: (language) => pieces[language] ?? [],
    stored: 'en',
    keep,
  });
  return { chooseLanguage, keep, read: () => [i18n.t('save' as never), i18n.t('close' as never)] };
}

test('the last chosen language wins, even if an earlier one finishes loading later', async () => {
  const arabic = deferred({ save: 'حفظ' });
  const { chooseLanguage, keep, read } = start({
    ar: [arabic.load],
    es: [async () => ({ save: 'Guardar' })],
  });
  const slow = chooseLanguage('ar');
  await chooseLanguage('es');
  arabic.calls[0]?.come();
  await slow;
  expect(read()).toEqual(['Guardar', 'Close']);
  expect(keep.mock.calls).toEqual([['ar'], ['es']]);
});

test('reports texts that failed to load, shows them in English and reloads only those', async () => {
  const closing = deferred({ close: 'বন্ধ' });
  const saving = vi.fn(async () => ({ save: 'সংরক্ষণ' }));
  const { chooseLanguage, read } = start({ bn: [saving, closing.load] });
  const first = chooseLanguage('bn');
  closing.calls[0]?.fail();
  await first;
  expect(read()).toEqual(['সংরক্ষণ', 'Close']);
  expect(shown).toHaveBeenCalledOnce();

  const second = chooseLanguage('bn');
  closing.calls[1]?.come();
  await second;
  expect(read()).toEqual(['সংরক্ষণ', 'বন্ধ']);
  expect(saving).toHaveBeenCalledOnce();
  expect(shown).toHaveBeenCalledOnce();
});
