import { Alert, Button, Stack, Tabs, Text } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import IconUpload from '@tabler/icons-react/icons/IconUpload';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { Link } from 'react-router';
import { Loaded } from '../../../common/office/calls/Loaded';
import { PageCard } from '../../../common/office/PageCard';
import { PageHead } from '../../../common/office/PageHead';
import { useDialogFor } from '../../../common/office/useDialogFor';
import { periodQueries } from '../../api/books/periods';
import { useTranslation } from '../../frame/useTranslation';
import { MainActions } from '../../shared/MainActions';
import { IdSelect } from '../../shared/pickers/IdSelect';
import { ScopeNote } from '../../shared/ScopeNote';
import { useManageAllowed } from '../../shared/useManageAllowed';
import { BudgetLineDialog } from './BudgetLineDialog';
import { BudgetLines } from './BudgetLines';
import { BudgetVsActual } from './BudgetVsActual';
import { ImportDialog } from './import/ImportDialog';

/** The monthly budget of each category, compared with the actual costs. */
export default function BudgetsPage() {
  const { t } = useTranslation();
  const periods = useQuery(periodQueries.periods());
  const [chosen, choose] = useState<number | null>(null);
  const manage = useManageAllowed();
  const [isLineOpen, line] = useDisclosure();
  const importing = useDialogFor<null>();

  const all = periods.data ?? [];
  const periodId = (all.find(({ id }) => id === chosen) ?? all.at(-1))?.id ?? null;

  return (
    <Stack className="erp-page">
      <PageHead title={t('budgets.page.title')}>
        {manage.allowed && (
          <>
            <Button
              leftSection={<IconUpload size={16} stroke={1.6} />}
              disabled={periodId === null}
              onClick={() => importing.open(null)}
            >
              {t('budgets.buttons.import')}
            </Button>
            <MainActions>
              <Button
                variant="filled"
                leftSection={<IconPlus size={16} stroke={1.6} />}
                disabled={periodId === null}
                onClick={line.open}
              >
                {t('budgets.buttons.addUpdateLine')}
              </Button>
            </MainActions>
          </>
        )}
      </PageHead>
      <ScopeNote>{t('budgets.page.description')}</ScopeNote>
      <Loaded query={periods} failedTitle={t('budgets.errorTitle.periods')}>
        {() =>
          periodId === null ? (
            <Alert color="orange" title={t('budgets.noPeriod.title')}>
              <Text>{t('budgets.noPeriod.description')}</Text>
              <Button component={Link} to="/fiscal-periods" mt="sm">
                {t('fiscal.page.title')}
              </Button>
            </Alert>
          ) : (
            <Stack>
              <IdSelect
                isView
                required
                withAsterisk={false}
                maw={320}
                dir="ltr"
                label={t('common.field.fiscalPeriod')}
                placeholder={t('budgets.filters.periodPlaceholder')}
                choices={all.map(({ id, period_no, starts_on, ends_on }) => ({
                  id,
                  label: t('budgets.filters.periodOption', {
                    no: period_no,
                    start: starts_on,
                    end: ends_on,
                  }),
                }))}
                value={periodId}
                onChange={choose}
              />
              <PageCard title={t('budgets.page.title')}>
                <Tabs defaultValue="vsActual" keepMounted={false}>
                  <Tabs.List mb="sm">
                    <Tabs.Tab value="vsActual">{t('budgets.tabs.vsActual')}</Tabs.Tab>
                    <Tabs.Tab value="lines">{t('budgets.tabs.lines')}</Tabs.Tab>
                  </Tabs.List>
                  <Tabs.Panel value="vsActual">
                    <BudgetVsActual periodId={periodId} />
                  </Tabs.Panel>
                  <Tabs.Panel value="lines">
                    <BudgetLines periodId={periodId} />
                  </Tabs.Panel>
                </Tabs>
              </PageCard>
              <BudgetLineDialog
                periodId={periodId}
                opened={isLineOpen}
                onClose={line.close}
                onFailure={manage.noteFailure}
              />
              {importing.opened && (
                <ImportDialog
                  periodId={periodId}
                  onClose={importing.onClose}
                  onFailure={manage.noteFailure}
                />
              )}
            </Stack>
          )
        }
      </Loaded>
    </Stack>
  );
}
