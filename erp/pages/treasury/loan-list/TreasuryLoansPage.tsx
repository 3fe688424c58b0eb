import { Button, Group, Select, Stack, Tooltip } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageCard } from '../../../../common/office/PageCard';
import { PageHead } from '../../../../common/office/PageHead';
import { DataTable } from '../../../../common/office/table/DataTable';
import { treasuryQueries } from '../../../api/treasury/treasury';
import { useTranslation } from '../../../frame/useTranslation';
import { EmptyState } from '../../../shared/EmptyState';
import { MainActions } from '../../../shared/MainActions';
import { ReasonButton } from '../../../shared/ReasonButton';
import { ScopeNote } from '../../../shared/ScopeNote';
import { useManageAllowed } from '../../../shared/useManageAllowed';
import { AccrualDialog } from '../shared/AccrualDialog';
import { NewLoanDialog } from './NewLoanDialog';
import { useLoanColumns } from './useLoanColumns';

/** Loans taken and given, with their monthly interest. */
export default function TreasuryLoansPage() {
  const { t } = useTranslation();
  const manage = useManageAllowed();
  const [isAdding, adding] = useDisclosure();
  const [isAccruing, accruing] = useDisclosure();
  const [status, setStatus] = useState<string | null>('active');
  const [direction, setDirection] = useState<string | null>(null);
  const loans = useQuery({ ...treasuryQueries.loans(status ?? ''), placeholderData: keepPreviousData });
  const columns = useLoanColumns();
  const missingPermission = !manage.allowed && t('treasury.tooltips.noManagePermission');
  const newLoan = (variant: 'filled' | 'default') => (
    <Button
      variant={variant}
      leftSection={<IconPlus size={16} stroke={1.6} />}
      disabled={!manage.allowed}
      onClick={adding.open}
    >
      {t('treasury.buttons.newLoan')}
    </Button>
  );

  return (
    <Stack>
      <PageHead title={t('treasury.page.title')}>
        {manage.allowed && <MainActions>{newLoan('filled')}</MainActions>}
      </PageHead>
      <ScopeNote>{t('treasury.page.description')}</ScopeNote>
      <PageCard title={t('treasury.page.title')}>
        <Stack>
          <Group className="erp-filters" align="end">
            <Tooltip label={t('treasury.filters.statusTooltip')}>
              <Select
                label={t('treasury.filters.status')}
                placeholder={t('treasury.filters.statusPlaceholder')}
                clearable
                data={(['active', 'closed'] as const).map((value) => ({
                  value,
                  label: t(`common.option.${value}`),
                }))}
                value={status}
                onChange={setStatus}
              />
            </Tooltip>
            <Select
              label={t('treasury.filters.direction')}
              placeholder={t('treasury.filters.directionPlaceholder')}
              clearable
              data={(['taken', 'given'] as const).map((value) => ({
                value,
                label: t(`treasury.direction.${value}`),
              }))}
              value={direction}
              onChange={setDirection}
            />
            <ReasonButton reason={missingPermission} onClick={accruing.open}>
              {t('treasury.buttons.runAccrual')}
            </ReasonButton>
          </Group>
          <ScopeNote color="blue">{t('treasury.banner.description')}</ScopeNote>
          <Loaded query={loans} failedTitle={t('treasury.errorTitle')}>
            {(all) => {
              const rows = all.filter((loan) => !direction || loan.direction === direction);
              if (rows.length > 0) return <DataTable columns={columns} rows={rows} minWidth={820} />;
              return (
                <EmptyState title={t('treasury.emptyTitle')}>
                  <p>{t('treasury.emptyDescription')}</p>
                  {newLoan('default')}
                </EmptyState>
              );
            }}
          </Loaded>
        </Stack>
      </PageCard>
      <NewLoanDialog opened={isAdding} onClose={adding.close} manage={manage} />
      <AccrualDialog opened={isAccruing} onClose={accruing.close} manage={manage} />
    </Stack>
  );
}
