import { Alert, Badge, Button, Group, SimpleGrid, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { Link, useLocation, useParams } from 'react-router';
import { ApiError } from '../../../../common/office/calls/ApiError';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageCard } from '../../../../common/office/PageCard';
import { PageHead } from '../../../../common/office/PageHead';
import { PageLoader } from '../../../../common/office/PageLoader';
import { activeSplits, type Entry, entryQueries } from '../../../api/books/entries';
import { useTranslation } from '../../../frame/useTranslation';
import { MoneyText } from '../../../shared/MoneyText';
import { StatusBadge } from '../../../shared/StatusBadge';
import { isEditable } from '../shared/isEditable';
import { useListPath } from '../shared/listPath';
import classes from './EntryDetailPage.module.css';
import { Facts } from './Facts';
import { Splits } from './Splits';

/** The read-only view of an entry. */
export default function EntryDetailPage() {
  const { t } = useTranslation();
  const id = Number(useParams().entryId);
  if (!Number.isFinite(id)) {
    return (
      <Alert color="red" title={<Heading>{t('entries.detail.invalidEntry')}</Heading>} className="erp-page">
        {t('entries.detail.invalidReference')}
        <BackToList />
      </Alert>
    );
  }
  return <EntryById key={id} id={id} />;
}

const Heading = ({ children }: { children: string }) => (
  <Text component="h1" inherit>
    {children}
  </Text>
);

function EntryById({ id }: { id: number }) {
  const { t } = useTranslation();
  const listPath = useListPath();
  const { state } = useLocation();
  const entry = useQuery(entryQueries.detail(id));
  if (entry.error instanceof ApiError && entry.error.status === 404) {
    return (
      <Alert
        color="yellow"
        title={<Heading>{t('entries.detail.notFoundTitle')}</Heading>}
        className="erp-page"
      >
        {t('entries.detail.notFoundDescription')}
        <BackToList />
      </Alert>
    );
  }
  return (
    <Stack className="erp-page">
      <PageHead title={t('entries.detail.title')} note={t('entries.detail.transactionNumber', { id })}>
        <Button component={Link} to={listPath}>
          {t('common.actions.back')}
        </Button>
        {entry.data && isEditable(entry.data) && (
          <Button component={Link} to={`/entries/${id}/edit`} state={state} variant="filled">
            {t('common.actions.edit')}
          </Button>
        )}
      </PageHead>
      <Loaded query={entry} failedTitle={t('entries.detail.failedToLoad')} skeleton={<PageLoader />}>
        {(loaded) => <EntryCards entry={loaded} />}
      </Loaded>
    </Stack>
  );
}

function BackToList() {
  const { t } = useTranslation();
  return (
    <Button component={Link} to="/entries" display="block" w="fit-content" mt="sm">
      {t('entries.detail.backToEntries')}
    </Button>
  );
}

function EntryCards({ entry }: { entry: Entry }) {
  const { t } = useTranslation();
  const isSpent = entry.etype === 'expense';
  return (
    <Stack>
      <PageCard title={t('entries.detail.title')}>
        <SimpleGrid cols={{ base: 3, sm: 4 }} className={classes.summary}>
          <Cell label={t('common.field.amount')}>
            <Text fz={26} fw={700} lh={1.3} component="div">
              <MoneyText
                value={isSpent ? `-${entry.amount}` : entry.amount}
                tone={isSpent ? 'negative' : 'positive'}
                showSign
                suffix={entry.currency_code}
              />
            </Text>
          </Cell>
          <Cell label={t('common.field.type')}>
            <Badge color={entry.etype === 'income' ? 'teal' : 'orange'}>
              {t(`entries.entryType.${entry.etype}`)}
            </Badge>
          </Cell>
          <Cell label={t('common.field.status')}>
            <StatusBadge status={entry.status} label={t(`entries.status.${entry.status}`)} />
          </Cell>
          <Cell label={t('common.field.date')}>
            <bdi>{entry.entry_date}</bdi>
          </Cell>
        </SimpleGrid>
      </PageCard>
      <Facts entry={entry} />
      {activeSplits(entry.splits).length > 0 && <Splits entry={entry} />}
    </Stack>
  );
}

const Cell = ({ label, children }: { label: string; children: ReactNode }) => (
  <Group gap={4} align="start" style={{ flexDirection: 'column' }}>
    <Text size="xs" c="dimmed">
      {label}
    </Text>
    {children}
  </Group>
);
