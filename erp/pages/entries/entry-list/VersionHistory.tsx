import { Alert, Modal, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { formatMoment } from '../../../../common/office/values/dates';
import {
  activeSplits,
  type Entry,
  type EntryVersion,
  entryQueries,
  retiredSplits,
} from '../../../api/books/entries';
import { t, useTranslation } from '../../../frame/useTranslation';
import { formatDecimal } from '../../../shared/amounts';
import classes from './VersionHistory.module.css';

interface VersionHistoryProps {
  entryId: number | null;
  onClose(): void;
}

/** The previous versions of an edited entry. */
export function VersionHistory({ entryId, onClose }: VersionHistoryProps) {
  const { t } = useTranslation();
  // Keeps the content during the closing animation.
  const [last, setLast] = useState(entryId);
  if (entryId !== null && entryId !== last) setLast(entryId);
  return (
    <Modal opened={entryId !== null} onClose={onClose} title={t('entries.list.historyTitle')} size="lg">
      {last !== null && <History key={last} id={last} />}
    </Modal>
  );
}

function History({ id }: { id: number }) {
  const { t } = useTranslation();
  return (
    <Loaded query={useQuery(entryQueries.detail(id))} failedTitle={t('entries.list.historyErrorTitle')}>
      {(entry) => (
        <Stack gap="sm">
          <Current entry={entry} />
          {entry.versions.length === 0 && <Text c="dimmed">{t('entries.list.noSnapshots')}</Text>}
          {entry.versions
            .toSorted((one, other) => other.version_no - one.version_no)
            .map((version) => (
              <Former key={version.id} version={version} />
            ))}
        </Stack>
      )}
    </Loaded>
  );
}

function Current({ entry }: { entry: Entry }) {
  const { t } = useTranslation();
  const retired = retiredSplits(entry.splits);
  return (
    <Alert color="brand" title={t('entries.list.currentVersion', { version: entry.current_version })}>
      <div>
        <bdi dir="ltr">
          {formatDecimal(entry.amount)} {entry.currency_code}
        </bdi>{' '}
        · <bdi>{entry.description || '—'}</bdi>
      </div>
      <div>
        {t('entries.list.activeSplits')}: {formatSplitsSummary(activeSplits(entry.splits))}
      </div>
      {retired.length > 0 && (
        <Text size="xs" c="dimmed">
          {t('entries.list.retiredSplits')}: {formatSplitsSummary(retired)}
        </Text>
      )}
    </Alert>
  );
}

function Former({ version }: { version: EntryVersion }) {
  const { t } = useTranslation();
  return (
    <section className={classes.version}>
      <b>
        {t('entries.list.versionTitle', {
          version: version.version_no,
          jeId: version.journal_entry_id ?? '—',
          revId: version.reversal_je_id ?? '—',
        })}
      </b>
      <div>{formatEntrySnapshot(version)}</div>
      {version.reason && (
        <Text c="dimmed">
          {t('entries.list.reasonLabel')}: <bdi>{version.reason}</bdi>
        </Text>
      )}
      <Text size="xs" c="dimmed">
        <bdi>{formatMoment(version.at)}</bdi>
      </Text>
    </section>
  );
}

const formatSplitsSummary = (splits: readonly { account?: number; account_id?: number; amount: string }[]) =>
  splits.map((split) => `#${split.account ?? split.account_id} ${formatDecimal(split.amount)}`).join(', ') ||
  '—';

/** Describes an earlier version, as far as its snapshot contains data. */
function formatEntrySnapshot({ snapshot = {} }: EntryVersion): string {
  const { amount, description, category_id: id, splits } = snapshot;
  const parts = [
    amount && formatDecimal(amount),
    description,
    id && t('entries.list.snapshotCategory', { id }),
    splits?.length && t('entries.list.snapshotSplits', { splits: formatSplitsSummary(splits) }),
  ];
  return parts.filter(Boolean).join(' · ') || '—';
}
