import { TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import classes from './shared.module.css';

interface LotExpiryInputsProps {
  lotNo: string;
  /** YYYY-MM-DD, or empty. */
  expiry: string;
  onLotNo: (text: string) => void;
  onExpiry: (date: string) => void;
  size?: string;
  /** Shows that the lot is missing, and makes the form focus its field. */
  isMissed?: boolean;
}

/** Lot number and expiry date for received goods of a lot-tracked item. */
export function LotExpiryInputs({
  lotNo,
  expiry,
  onLotNo,
  onExpiry,
  size = 'sm',
  isMissed = false,
}: LotExpiryInputsProps) {
  const { t } = useTranslation();
  return (
    <div data-ends-level className={classes.lot}>
      <TextInput
        size={size}
        required
        maxLength={60}
        dir="auto"
        label={t('inventory.lots.lotNo')}
        data-unread={isMissed ? 'kept' : undefined}
        error={isMissed && t('inventory.errors.lotRequired')}
        value={lotNo}
        onChange={(event) => onLotNo(event.currentTarget.value)}
      />
      <TextInput
        size={size}
        type="date"
        label={t('inventory.lots.expiry')}
        value={expiry}
        onChange={(event) => onExpiry(event.currentTarget.value)}
      />
    </div>
  );
}
