import { Badge, Button, Card, Progress, Stack, Text, TextInput } from '@mantine/core';
import IconSearch from '@tabler/icons-react/icons/IconSearch';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { Ltr } from '../../../../common/office/Ltr';
import { NumberField } from '../../../../common/office/NumberField';
import { PageHead } from '../../../../common/office/PageHead';
import { DataTable } from '../../../../common/office/table/DataTable';
import { ListMessage } from '../../../../common/office/table/ListMessage';
import { readNumber } from '../../../../common/values/readNumber';
import { useToday } from '../../../../common/values/useToday';
import { type TellysalesKpiRow, tellysalesQueries } from '../../../api/sales/telesales';
import { ExactFigure } from '../../../shared/catalogue/ExactFigure';
import { FieldRow } from '../../../shared/FieldRow';
import classes from './TellysalesKpiPage.module.css';

const AGENT = { min: 1, decimals: 0 };

/** KPIs of the agents: what they have added to orders, and how much of it was sold. */
export default function TellysalesKpiPage() {
  const { t } = useTranslation();
  const today = useToday();
  const [chosen, setChosen] = useState<{ from?: string; to?: string; employee_user_id: string }>({
    employee_user_id: '',
  });
  const params = { from: today, to: today, ...chosen };
  const kpi = useQuery(
    tellysalesQueries.kpi({ ...params, employee_user_id: readNumber(params.employee_user_id, AGENT).digits }),
  );
  const day = (name: 'from' | 'to') => ({
    value: params[name],
    onChange: (event: React.ChangeEvent<HTMLInputElement>) =>
      setChosen({ ...chosen, [name]: event.currentTarget.value }),
  });
  return (
    <Stack className="crm-page">
      <PageHead title={t('tellysales.kpiTitle')} note={t('tellysales.kpiHint')} />
      <form
        onSubmit={(event) => {
          event.preventDefault();
          void kpi.refetch();
        }}
      >
        <FieldRow>
          <TextInput type="date" label={t('tellysales.from')} {...day('from')} />
          <TextInput type="date" label={t('tellysales.to')} {...day('to')} />
          <NumberField
            {...AGENT}
            label={t('tellysales.employeeFilter')}
            placeholder={t('tellysales.employeeFilterHint')}
            value={params.employee_user_id}
            onChange={(id) => setChosen({ ...chosen, employee_user_id: id })}
          />
          <Button type="submit" leftSection={<IconSearch size={16} stroke={1.6} />} loading={kpi.isFetching}>
            {t('common.search')}
          </Button>
        </FieldRow>
      </form>
      <Loaded query={kpi}>
        {({ rows }) =>
          rows.length === 0 ? (
            <Card>
              <ListMessage kind="empty" text={t('tellysales.kpiEmpty')} />
            </Card>
          ) : (
            <Agents rows={rows} />
          )
        }
      </Loaded>
    </Stack>
  );
}

function Agents({ rows }: { rows: readonly TellysalesKpiRow[] }) {
  const { t } = useTranslation();
  return (
    <Card py={0} px={{ base: 'md', sm: 0 }}>
      <DataTable
        minWidth={900}
        rows={rows}
        columns={[
          {
            head: t('tellysales.agent'),
            phone: [1, 'start'],
            cell: ({ full_name, user_id }) => (
              <span className={classes.agent}>
                {full_name && (
                  <Text span inherit fw={600} dir="auto">
                    {full_name}
                  </Text>
                )}
                <Text span size="sm" c="dimmed">
                  <Ltr>#{user_id}</Ltr>
                </Text>
              </span>
            ),
          },
          {
            head: t('tellysales.attempted'),
            phone: [3, 'start', 'named'],
            cell: ({ attempted }) => attempted,
            end: true,
          },
          {
            head: t('tellysales.accepted'),
            phone: [3, 'end', 'named'],
            cell: ({ accepted }) => <Badge color="teal">{accepted}</Badge>,
            end: true,
          },
          {
            head: t('tellysales.attachRate'),
            phone: [1, 'end'],
            cell: ({ attach_rate_pct }) => <Ltr>{attach_rate_pct}%</Ltr>,
            end: true,
          },
          {
            head: t('tellysales.extraRevenue'),
            phone: [4, 'start', 'named'],
            cell: ({ extra_revenue }) => <ExactFigure value={extra_revenue} />,
            end: true,
          },
          {
            head: t('tellysales.conversion'),
            phone: [2, 'start'],
            cell: (row) => <RateBar row={row} />,
            width: 280,
          },
        ]}
      />
    </Card>
  );
}

const GOOD_RATE = 50;

function RateBar({ row }: { row: TellysalesKpiRow }) {
  const value = Math.min(100, Number(row.attach_rate_pct) || 0);
  return (
    <Progress
      size="lg"
      aria-label={row.full_name || `#${row.user_id}`}
      value={value}
      color={value >= GOOD_RATE ? 'teal' : 'yellow'}
    />
  );
}
