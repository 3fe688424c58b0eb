import { Button, NativeSelect, TextInput } from '@mantine/core';
import IconCircleCheck from '@tabler/icons-react/icons/IconCircleCheck';
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { SCAN_STATUS_OPTIONS } from '../../../api/orders/shipments';
import classes from './ScanForm.module.css';
import type { ScanRow, ScanStatus } from './scanRows';

interface ScanRowFieldsProps {
  row: ScanRow;
  /** Counts from 1. */
  index: number;
  isOnly: boolean;
  onChange: (key: number, fields: Partial<ScanRow>) => void;
  onRemove: (key: number) => void;
}

/** The row of a parcel. Memoized, as there may be hundreds. */
export const ScanRowFields = memo(function ScanRowFields({
  row: { key, awb_no, status, outcome },
  index,
  isOnly,
  onChange,
  onRemove,
}: ScanRowFieldsProps) {
  const { t } = useTranslation();
  const isDone = outcome === 'done';
  return (
    <tr data-done={isDone || undefined}>
      <td>{index}</td>
      <td>
        <TextInput
          name="awb_no"
          dir="ltr"
          autoComplete="off"
          spellCheck={false}
          enterKeyHint="next"
          aria-label={t('shipping.awb')}
          placeholder={t('shipping.awbPlaceholder')}
          // Processed rows can't be reused for another parcel.
          readOnly={isDone}
          error={outcome === 'unknown'}
          rightSection={
            isDone && (
              <IconCircleCheck
                size={18}
                stroke={1.6}
                role="img"
                aria-label={t('shipping.scanDone')}
                className={classes.done}
              />
            )
          }
          value={awb_no}
          onChange={(event) => onChange(key, { awb_no: event.currentTarget.value })}
        />
      </td>
      <td>
        {/* A native select, as hundreds of custom ones would slow down typing. */}
        <NativeSelect
          aria-label={t('shipping.targetStatus')}
          data={SCAN_STATUS_OPTIONS}
          value={status}
          onChange={(event) => onChange(key, { status: event.currentTarget.value as ScanStatus })}
        />
      </td>
      <td>
        <Button size="xs" variant="subtle" color="red" disabled={isOnly} onClick={() => onRemove(key)}>
          {t('shipping.removeRow')}
        </Button>
      </td>
    </tr>
  );
});
