import { Button, Card } from '@mantine/core';
import IconExternalLink from '@tabler/icons-react/icons/IconExternalLink';
import { memo, useMemo } from 'react';
import { Link } from 'react-router';
import { Ltr } from '../../../common/office/Ltr';
import { clockOf } from '../../../common/values/days';
import type { GeneralLedgerReport, LedgerLine } from '../../api/books/reports';
import { useTranslation } from '../../frame/useTranslation';
import { DocumentLink } from '../../shared/DocumentLink';
import { EmptyState } from '../../shared/EmptyState';
import { BalanceSpan } from '../../shared/figures/BalanceSpan';
import { debitAndCredit } from '../../shared/figures/debitAndCredit';
import { FigureTable } from '../../shared/figures/FigureTable';
import type { FigureColumn } from '../../shared/figures/figureColumn';
import { formatDateRange } from '../../shared/figures/formatDateRange';
import { PrintedReport, PrintedTable } from '../../shared/figures/PrintedReport';
import { MoneyText } from '../../shared/MoneyText';
import { StatusBadge } from '../../shared/StatusBadge';
import classes from './LedgerView.module.css';

interface LedgerViewProps {
  report: GeneralLedgerReport;
  date_from: string | undefined;
  date_to: string | undefined;
}

export const LedgerView = memo(function LedgerView({ report, date_from, date_to }: LedgerViewProps) {
  const { t } = useTranslation();
  const columns = useLedgerColumns();
  const { account_code, account_name, opening_balance, closing_balance, lines } = report;
  if (lines.length === 0) {
    return (
      <Card>
        <EmptyState title={t('reports.generalLedger.empty.title')}>
          {t('reports.generalLedger.empty.description')}
        </EmptyState>
      </Card>
    );
  }
  const title = t('reports.generalLedger.title');
  return (
    <Card padding={0} className={classes.card}>
      <div className={classes.balances}>
        <span>
          {t('reports.generalLedger.opening')}: <MoneyText value={opening_balance} />
        </span>
        <span>
          {t('reports.generalLedger.closing')}: <MoneyText value={closing_balance} />
        </span>
      </div>
      <FigureTable label={title} columns={columns} rows={lines} mark="blue" />
      <PrintedReport
        title={`${title}: ${account_code} — ${account_name}`}
        period={formatDateRange({
          date_from: date_from ?? lines[0]?.entry_date,
          date_to: date_to ?? lines.at(-1)?.entry_date,
        })}
      >
        <BalanceSpan {...report} isPrinted />
        <PrintedTable columns={columns} rows={lines} />
      </PrintedReport>
    </Card>
  );
});

function useLedgerColumns() {
  const { t } = useTranslation();
  return useMemo(
    (): FigureColumn<LedgerLine>[] => [
      {
        key: 'date',
        head: t('common.field.date'),
        width: '84px',
        text: (line) => line.entry_date,
        isCode: true,
        phone: [2, 'start'],
      },
      {
        key: 'doc',
        head: t('reports.generalLedger.docNo'),
        width: '84px',
        text: (line) => line.doc_no ?? '—',
        isCode: true,
      },
      {
        key: 'memo',
        head: t('common.field.memo'),
        width: 'minmax(0, 1fr)',
        text: (line) => line.memo ?? '—',
        cell: ({ memo }) => (
          <div className={classes.memo} title={memo ?? undefined} dir="auto">
            {memo ?? '—'}
          </div>
        ),
        phone: [1, 'start'],
      },
      ...debitAndCredit<LedgerLine>(t, '108px'),
      {
        key: 'running',
        head: t('reports.generalLedger.runningBalance'),
        width: '130px',
        amount: (line) => line.running_balance,
        isSigned: true,
        phone: [1, 'end'],
      },
      {
        key: 'by',
        head: t('reports.generalLedger.postedBy'),
        width: '72px',
        text: ({ posted_by }) => (posted_by === null ? '—' : `#${posted_by}`),
        align: 'center',
        isExtra: true,
        isPrinted: false,
      },
      {
        key: 'at',
        head: t('reports.generalLedger.postedAt'),
        width: '126px',
        text: ({ posted_at }) => postedAt(posted_at),
        align: 'center',
        isCode: true,
        isExtra: true,
        isPrinted: false,
      },
      {
        key: 'actions',
        head: t('common.field.actions'),
        width: '176px',
        text: (line) =>
          [line.reversal_je_id && t('reports.generalLedger.reversed'), documentOf(line)]
            .filter(Boolean)
            .join(' '),
        cell: (line) => <Actions line={line} />,
        align: 'center',
        phone: [2, 'end'],
        isPrinted: false,
      },
    ],
    [t],
  );
}

const postedAt = (time: string | null) => clockOf(time).replace('T', ' ') || '—';

const isOfEntry = ({ source_type, source_id }: LedgerLine) => source_type === 'entry' && source_id !== null;
const documentOf = (line: LedgerLine) =>
  isOfEntry(line) || !line.journal_entry_id ? '' : `${line.source_type} #${line.journal_entry_id}`;

function Actions({ line }: { line: LedgerLine }) {
  const { t } = useTranslation();
  return (
    <div className={classes.actions}>
      {line.reversal_je_id !== null && (
        <StatusBadge status="reversed" label={t('reports.generalLedger.reversed')} />
      )}
      {isOfEntry(line) ? (
        <Button
          component={Link}
          to={`/entries/${line.source_id}`}
          variant="subtle"
          size="compact-xs"
          leftSection={<IconExternalLink size={14} stroke={1.6} />}
        >
          {t('reports.generalLedger.viewSource')}
        </Button>
      ) : (
        <span className={classes.document}>
          <DocumentLink type={line.source_type} id={line.source_id}>
            <Ltr>{documentOf(line)}</Ltr>
          </DocumentLink>
        </span>
      )}
    </div>
  );
}
