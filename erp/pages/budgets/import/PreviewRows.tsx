import { Group, Stack, Text } from '@mantine/core';
import type { BudgetImportPreview, BudgetImportResult } from '../../../api/treasury/budgets';
import { useTranslation } from '../../../frame/useTranslation';
import { MoneyText } from '../../../shared/MoneyText';

interface PreviewRowsProps {
  preview: BudgetImportPreview;
  /** Set after the import. */
  result: BudgetImportResult | undefined;
}

export function PreviewRows({ preview, result }: PreviewRowsProps) {
  const { t } = useTranslation();
  const { valid_count, invalid_count, bad_rows, valid_sample } = preview;
  const rejected = result?.bad_rows ?? [];
  const hiddenCount = valid_count - valid_sample.length;
  return (
    <Stack gap="sm">
      <Group gap="sm">
        <Text size="sm">{t('budgets.import.summary', { valid: valid_count, invalid: invalid_count })}</Text>
        {result && (
          <Text size="sm" fw={600} c={rejected.length === 0 ? 'green' : 'orange'} role="status">
            {result.created_count === null
              ? t('budgets.import.importedBefore')
              : t('budgets.import.commitSummary', {
                  created: result.created_count,
                  rejected: rejected.length,
                })}
          </Text>
        )}
      </Group>
      {bad_rows.length > 0 && (
        <div>
          <Text size="sm" fw={600} c="red">
            {t('budgets.import.invalidRowsTitle')}
          </Text>
          {bad_rows.map((bad) => (
            <Text key={`${bad.row} ${bad.field}`} size="sm" c="red">
              {t('budgets.import.rowError', { row: bad.row, field: bad.field, reason: bad.reason })}
            </Text>
          ))}
        </div>
      )}
      {valid_sample.length > 0 && (
        <div>
          <Text size="sm" fw={600}>
            {t('budgets.import.validRowsTitle')}
          </Text>
          {valid_sample.map(({ category_raw, amount }) => (
            <Group key={category_raw} justify="space-between" gap="sm" wrap="nowrap">
              <Text size="sm">
                <bdi>{category_raw}</bdi>
              </Text>
              <Text size="sm">
                <MoneyText value={amount} />
              </Text>
            </Group>
          ))}
          {hiddenCount > 0 && (
            <Text size="sm" c="dimmed">
              {t('budgets.import.moreValid', { count: hiddenCount })}
            </Text>
          )}
        </div>
      )}
      {rejected.length > 0 && (
        <div>
          <Text size="sm" fw={600} c="orange">
            {t('budgets.import.commitErrorsTitle')}
          </Text>
          {rejected.map(({ row, reason }) => (
            <Text key={row} size="sm" c="orange">
              {t('budgets.import.commitRowError', { row, reason })}
            </Text>
          ))}
        </div>
      )}
    </Stack>
  );
}
