import { Anchor, Badge, Group, Table, Text } from '@mantine/core';
import IconAlertTriangle from '@tabler/icons-react/icons/IconAlertTriangle';
import { Link } from 'react-router';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import type { CloseVarianceWarning } from '../../../api/books/periods';
import type { DateRange } from '../../../api/company';
import { useTranslation } from '../../../frame/useTranslation';
import { reportPaths } from '../../../shared/figures/reportPaths';
import { MoneyText } from '../../../shared/MoneyText';
import { changePercent } from './closeRules';
import classes from './VarianceCard.module.css';

interface VarianceCardProps {
  warnings: readonly CloseVarianceWarning[];
  /** The month of the entries that the accounts link to. */
  month: DateRange;
}

/** Accounts that changed a lot since the previous month. Only a warning: the month can still be closed. */
export function VarianceCard({ warnings, month }: VarianceCardProps) {
  const { t } = useTranslation();
  return (
    <PageCard
      title={
        <Group gap="xs" wrap="nowrap">
          <IconAlertTriangle size={18} stroke={1.6} color="var(--mantine-color-orange-text)" />
          {t('close.checklist.varianceTitle')}
        </Group>
      }
    >
      <Text size="xs" c="dimmed" mb="sm">
        {t('close.checklist.varianceDescription')}
      </Text>
      <Table className={classes.variance} horizontalSpacing={6}>
        <Table.Thead>
          <Table.Tr c="dimmed" fz="xs">
            {(['account', 'current', 'prior', 'change'] as const).map((name) => (
              <Table.Th key={name} fw={500}>
                {t(`close.checklist.varianceTable.${name}`)}
              </Table.Th>
            ))}
          </Table.Tr>
        </Table.Thead>
        <Table.Tbody>
          {warnings.map(({ account_id, account_code, account_name, ...change }) => (
            <Table.Tr key={account_id}>
              <Table.Td>
                <Anchor component={Link} to={reportPaths.ledger(account_id, month)} inherit dir="auto">
                  {[account_code ?? '—', account_name].filter(Boolean).join(' — ')}
                </Anchor>
              </Table.Td>
              <Table.Td>
                <MoneyText showSign value={change.current_net} />
              </Table.Td>
              <Table.Td>
                <MoneyText showSign value={change.prior_net} />
              </Table.Td>
              <Table.Td>
                {change.change_ratio === null ? (
                  <Badge color="gray">{t('close.checklist.new')}</Badge>
                ) : (
                  <Ltr>{changePercent(change.change_ratio)}</Ltr>
                )}
              </Table.Td>
            </Table.Tr>
          ))}
        </Table.Tbody>
      </Table>
    </PageCard>
  );
}
