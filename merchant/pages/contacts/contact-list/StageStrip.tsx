import { SegmentedControl } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { contactQueries } from '../../../api/sales/contacts';
import { CONTACT_MOTHER_STATUSES, motherStatusOf } from '../../../api/sales/contactVocabulary';
import { BoardTabs } from '../../../shared/table/BoardTabs';
import tabs from '../../../shared/table/boardTabs.module.css';
import { ALL_CONTACTS, stageTabs } from './stageTabs';

interface StageProps {
  /** Code of a stage or a group; empty for all contacts. */
  value: string;
  onChange: (code: string) => void;
}

export function StageGroupBar({ value, onChange }: StageProps) {
  const { t } = useTranslation();
  return (
    <SegmentedControl
      mb="sm"
      aria-label={t('contacts.subStatus')}
      data={[
        { value: '', label: t('contacts.statusAll') },
        ...CONTACT_MOTHER_STATUSES.map(({ code, labelKey }) => ({ value: code, label: t(labelKey) })),
      ]}
      value={motherStatusOf(value)?.code ?? ''}
      // Clicking the selected group again shows all of its contacts; no change event is fired for that.
      onClick={({ target }) => target instanceof HTMLInputElement && onChange(target.value)}
    />
  );
}

/** The stages of the chosen group as tabs of the table. */
export function StageStrip({ value, onChange }: StageProps) {
  const { t } = useTranslation();
  const { data, isPending, error, refetch } = useQuery(contactQueries.subStatuses());
  const current = value || ALL_CONTACTS;
  return (
    <BoardTabs
      label={t('contacts.subStatus')}
      current={current}
      tolerance={4}
      isLoading={isPending}
      error={error}
      onRetry={() => void refetch()}
    >
      {!isPending &&
        stageTabs(value, data ?? []).map(({ code, label }) => (
          <button
            key={code}
            type="button"
            className={tabs.tab}
            aria-current={code === current || undefined}
            onClick={() => onChange(code)}
          >
            {label}
          </button>
        ))}
    </BoardTabs>
  );
}
