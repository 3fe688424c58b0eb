import { Alert, Button, Group, Stack, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { PageCard } from '../../../../common/office/PageCard';
import { PastedLines } from '../shared/PastedLines';
import { RowProblems } from '../shared/RowProblems';
import type { useOpeningStock } from './useOpeningStock';

const EXAMPLE = 'sku,qty,unit_cost\nSKU-1,10,120';

export function OpeningStockImport({
  text,
  setText,
  message,
  refused,
  isPending,
  button,
}: ReturnType<typeof useOpeningStock>) {
  const { t } = useTranslation();
  return (
    <PageCard title={t('inventory.import.title')}>
      <Stack gap="sm">
        <Text size="sm" c="dimmed">
          {t('inventory.import.hint')}
        </Text>
        {/* Not editable while the request is pending. */}
        <Stack gap="sm" inert={isPending}>
          <PastedLines
            labels={{ file: t('inventory.import.file'), paste: t('inventory.import.paste') }}
            placeholder={EXAMPLE}
            rows={5}
            text={text}
            onText={setText}
          />
        </Stack>
        <RowProblems {...refused} />
        {message && (
          <Alert color="teal" role="status">
            {message}
          </Alert>
        )}
        <Group justify="flex-end" gap="xs">
          <Button {...button(true)}>{t('inventory.import.check')}</Button>
          <Button variant="filled" {...button(false)}>
            {t('inventory.import.run')}
          </Button>
        </Group>
      </Stack>
    </PageCard>
  );
}
