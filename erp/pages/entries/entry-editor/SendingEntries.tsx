import { Loader, Text } from '@mantine/core';
import { useTranslation } from '../../../frame/useTranslation';
import classes from './EntryForm.module.css';
import type { EntrySlip } from './useEntrySlips';

/** The amounts of entries that are still being sent. Shown next to the buttons, so that no field moves. */
export function SendingEntries({ slips }: { slips: readonly EntrySlip[] }) {
  const { t } = useTranslation();
  if (slips.length === 0) return null;
  return (
    <div className={classes.onTheirWay}>
      <Loader size="xs" />
      <Text size="sm">
        {t('entries.create.notPostedYet')}: <b>{slips.map(({ text }) => text).join(' · ')}</b>
      </Text>
    </div>
  );
}
