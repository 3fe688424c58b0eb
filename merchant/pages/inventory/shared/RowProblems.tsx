import { Alert } from '@mantine/core';
import IconAlertCircle from '@tabler/icons-react/icons/IconAlertCircle';
import { useTranslation } from 'react-i18next';
import { ApiError } from '../../../../common/office/calls/ApiError';
import type { BulkRowError } from '../../../api/stock/bulkStock';
import { translateInventoryMessage } from '../../../api/stock/inventoryMessages';
import { lineNumbers } from './pastedRows';
import classes from './shared.module.css';
import { useInventoryText } from './useInventoryText';

const MAX_SHOWN = 20;

function problemsOf(error: unknown): BulkRowError[] {
  const { errors } = (error instanceof ApiError && (error.details as { errors?: unknown } | null)) || {};
  return Array.isArray(errors) ? errors : [];
}

interface RowProblemsProps {
  error: unknown;
  /** The text that was sent. It is used to translate the service's row numbers into line numbers. */
  text: string;
}

/** Error of a refused list, with the problems of each line. */
export function RowProblems({ error, text }: RowProblemsProps) {
  const { t } = useTranslation();
  const { errorText } = useInventoryText();
  if (!error) return null;
  const lines = lineNumbers(text);
  return (
    <Alert color="red" icon={<IconAlertCircle size={20} stroke={1.6} />}>
      {errorText(error)}
      <ul className={classes.problems}>
        {problemsOf(error)
          .slice(0, MAX_SHOWN)
          .map(({ row, sku, message }) => (
            <li key={row}>
              {t('inventory.bulk.row', { row: lines[row - 1] ?? row })}
              {sku && (
                <>
                  {' ('}
                  <bdi dir="ltr">{sku}</bdi>)
                </>
              )}
              {': '}
              {translateInventoryMessage(t, message)}
            </li>
          ))}
      </ul>
    </Alert>
  );
}
