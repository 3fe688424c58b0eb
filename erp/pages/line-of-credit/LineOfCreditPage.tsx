import { Button, Stack } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { Loaded } from '../../../common/office/calls/Loaded';
import { PageCard } from '../../../common/office/PageCard';
import { PageHead } from '../../../common/office/PageHead';
import { DataTable } from '../../../common/office/table/DataTable';
import { showSuccessToast } from '../../../common/office/toasts';
import { type CreditLine, treasuryChanges, treasuryQueries } from '../../api/treasury/treasury';
import { useTranslation } from '../../frame/useTranslation';
import { EmptyState } from '../../shared/EmptyState';
import { MainActions } from '../../shared/MainActions';
import { MoneyText } from '../../shared/MoneyText';
import { RowButton } from '../../shared/RowChange';
import { StatusBadge } from '../../shared/StatusBadge';
import { useRowChange } from '../../shared/useRowChange';
import { CreditLineDialog } from './CreditLineDialog';
import { NewCreditLineDialog } from './NewCreditLineDialog';

const FIGURES = [
  ['credit_limit', 'creditLimit', [2, 'start', 'named']],
  ['drawn', 'drawn', [2, 'end', 'named']],
  ['repaid', 'repaid', [3, 'start', 'named']],
  ['accrued_interest', 'accruedInterest', [3, 'end', 'named']],
] as const;

export default function LineOfCreditPage() {
  const { t } = useTranslation();
  const [isAdding, adding] = useDisclosure();
  const [openId, setOpenId] = useState<number | null>(null);
  const lines = useQuery(treasuryQueries.creditLines());
  const activate = useRowChange(treasuryChanges.activateCreditLine, {
    onDone: () => showSuccessToast(t('loc.notifications.activated')),
  });
  return (
    <Stack>
      <PageHead title={t('loc.page.title')} note={t('loc.page.description')}>
        <MainActions>
          <Button variant="filled" leftSection={<IconPlus size={16} stroke={1.6} />} onClick={adding.open}>
            {t('loc.buttons.create')}
          </Button>
        </MainActions>
      </PageHead>
      <PageCard>
        <Loaded query={lines} failedTitle={t('loc.errorTitle')}>
          {(all) => (
            <DataTable
              empty={<EmptyState title={t('loc.emptyTitle')}>{t('loc.emptyDescription')}</EmptyState>}
              rows={all}
              minWidth={720}
              columns={[
                { head: t('common.field.name'), phone: [1, 'start'], cell: ({ name }) => <b>{name}</b> },
                ...FIGURES.map(([key, label, phone]) => ({
                  head: t(`loc.${label}`),
                  phone,
                  cell: (line: CreditLine) => <MoneyText isExact value={line[key]} />,
                  end: true,
                })),
                {
                  head: t('common.field.status'),
                  phone: [1, 'end'],
                  cell: ({ status }) => <StatusBadge status={status} label={t(`loc.status.${status}`)} />,
                },
                {
                  head: t('common.field.actions'),
                  phone: [4, 'start'],
                  cell: ({ id, name, status }) => (
                    <>
                      {status === 'draft' && (
                        <RowButton change={activate} id={id} rowName={name}>
                          {t('loc.actions.activate')}
                        </RowButton>
                      )}
                      {status === 'active' && (
                        <Button size="xs" onClick={() => setOpenId(id)}>
                          {t('common.actions.view')}
                        </Button>
                      )}
                    </>
                  ),
                  end: true,
                  pinned: true,
                },
              ]}
            />
          )}
        </Loaded>
      </PageCard>
      <NewCreditLineDialog opened={isAdding} onClose={adding.close} />
      <CreditLineDialog id={openId} onClose={() => setOpenId(null)} />
    </Stack>
  );
}
