import { Accordion, Button, Group, Stack, Text } from '@mantine/core';
import IconCalendar from '@tabler/icons-react/icons/IconCalendar';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useQuery } from '@tanstack/react-query';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { Loaded } from '../../../common/office/calls/Loaded';
import { Ltr } from '../../../common/office/Ltr';
import { PageCard } from '../../../common/office/PageCard';
import { PageHead } from '../../../common/office/PageHead';
import { useDialogFor } from '../../../common/office/useDialogFor';
import { type FiscalPeriod, type FiscalYear, periodQueries } from '../../api/books/periods';
import { useTranslation } from '../../frame/useTranslation';
import { EmptyState } from '../../shared/EmptyState';
import { MainActions } from '../../shared/MainActions';
import { StatusBadge } from '../../shared/StatusBadge';
import { NewFiscalYear } from './NewFiscalYear';
import { ReopenPeriod } from './ReopenPeriod';
import { YearPeriods } from './YearPeriods';

/** The fiscal years with their months, which are closed and reopened here without a checklist. */
export default function FiscalPeriodsPage() {
  const { t } = useTranslation();
  const years = useQuery(periodQueries.years());
  const close = useQuery(periodQueries.mayManageClose());
  const reopen = useQuery(periodQueries.mayReopen());
  /** The form is reset each time it opens, so that a discarded label isn't used for the next year. */
  const creating = useDialogFor<null>();
  const reopening = useDialogFor<FiscalPeriod>();
  return (
    <Stack>
      <PageHead title={t('fiscal.page.title')} note={t('fiscal.page.description')}>
        <MainActions>
          <Button
            variant="filled"
            leftSection={<IconPlus size={16} stroke={1.6} />}
            onClick={() => creating.open(null)}
          >
            {t('fiscal.create.button')}
          </Button>
        </MainActions>
      </PageHead>
      <PageCard>
        <Stack>
          {/* Without the permissions, the periods have no buttons. */}
          <FailureAlert
            error={close.error ?? reopen.error}
            onRetry={() => Promise.all([close.refetch(), reopen.refetch()])}
          />
          <Loaded query={years} failedTitle={t('fiscal.errors.loadYears')}>
            {(all) =>
              all.length === 0 ? (
                <EmptyState title={t('fiscal.empty.title')}>{t('fiscal.empty.description')}</EmptyState>
              ) : (
                <Accordion>
                  {all.map((year) => (
                    <Accordion.Item key={year.id} value={String(year.id)}>
                      <Accordion.Control icon={<IconCalendar size={18} stroke={1.6} />}>
                        <YearBar year={year} />
                      </Accordion.Control>
                      <Accordion.Panel>
                        <YearPeriods periods={year.periods} onReopen={reopening.open} />
                      </Accordion.Panel>
                    </Accordion.Item>
                  ))}
                </Accordion>
              )
            }
          </Loaded>
        </Stack>
      </PageCard>
      <NewFiscalYear key={creating.key} opened={creating.opened} onClose={creating.onClose} />
      {reopening.row && (
        <ReopenPeriod
          key={reopening.key}
          period={reopening.row}
          opened={reopening.opened}
          onClose={reopening.onClose}
        />
      )}
    </Stack>
  );
}

function YearBar({ year: { label, starts_on, ends_on, status } }: { year: FiscalYear }) {
  const days = <Ltr>{`${starts_on} → ${ends_on}`}</Ltr>;
  return (
    <Group justify="space-between" gap="xs" pe="sm">
      <Group gap="xs">
        <Text fw={700}>{label || days}</Text>
        <Text size="sm" c="dimmed">
          {days}
        </Text>
      </Group>
      <StatusBadge status={status === 'open' ? 'active' : 'inactive'} label={status} />
    </Group>
  );
}
