import { Button, Stack, Text } from '@mantine/core';
import IconWallet from '@tabler/icons-react/icons/IconWallet';
import { useState } from 'react';
import { FactLine } from '../../../../common/office/FactLine';
import { PageCard } from '../../../../common/office/PageCard';
import type { ExpenseReport } from '../../../api/purchases/expenses';
import { MoneyText } from '../../../shared/MoneyText';
import { ApplyAdvances } from './ApplyAdvances';
import classes from './report.module.css';

/** The total expenses, the advances applied, and the amount due to the employee. */
export function ReportSums({ report, employee }: { report: ExpenseReport; employee: string }) {
  const [isApplying, setApplying] = useState(false);
  return (
    <PageCard>
      <Stack gap={6} className={classes.sums}>
        <FactLine label="কর্মচারী:">
          <bdi>{employee}</bdi>
        </FactLine>
        <FactLine label="তারিখ:">{report.report_date}</FactLine>
        <FactLine label="মোট:">
          <MoneyText value={report.gross_total} />
        </FactLine>
        <FactLine label="অগ্রিম:">
          <MoneyText value={report.advance_applied} />
        </FactLine>
        <div className={classes.due}>
          <span>বাকি:</span>
          <MoneyText value={report.amount_due} />
        </div>
        {report.memo && (
          <Text c="dimmed" dir="auto">
            {report.memo}
          </Text>
        )}
        {report.status === 'draft' && (
          <Button
            mt="xs"
            leftSection={<IconWallet size={16} stroke={1.6} />}
            onClick={() => setApplying(true)}
          >
            অগ্রিম প্রয়োগ
          </Button>
        )}
      </Stack>
      <ApplyAdvances report={report} opened={isApplying} onClose={() => setApplying(false)} />
    </PageCard>
  );
}
