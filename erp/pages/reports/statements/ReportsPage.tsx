import { Button, Card, Select, Stack } from '@mantine/core';
import IconDownload from '@tabler/icons-react/icons/IconDownload';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { PageHead } from '../../../../common/office/PageHead';
import { useTranslation } from '../../../frame/useTranslation';
import { RangeField } from '../../../shared/figures/RangeField';
import { PartySelect } from '../../../shared/pickers/PartySelect';
import { ChosenReport } from './ChosenReport';
import { MonthFields } from './MonthFields';
import classes from './ReportsPage.module.css';
import { balanceRange, type ReportChoice, SHOWN_KINDS } from './reportChoice';
import { usePdfDownload } from './usePdfDownload';
import { useReportChoice } from './useReportChoice';

/** The financial statements, for a selected date range. */
export default function ReportsPage() {
  const { t } = useTranslation();
  const [choice, setChoice] = useReportChoice();
  const pdf = usePdfDownload();
  const { kind, range, partyId } = choice;
  function choose(changes: Partial<ReportChoice>) {
    // The error of the last download belongs to the previous choice.
    pdf.forget();
    setChoice(changes);
  }

  return (
    <Stack className="erp-page">
      <PageHead title={t('reports.page.title')} note={t('reports.page.description')} />
      <Card padding="md">
        <div className={classes.filters}>
          <Select
            label={t('reports.filters.report')}
            data={SHOWN_KINDS.map((value) => ({ value, label: t(`reports.reportOptions.${value}`) }))}
            value={kind}
            allowDeselect={false}
            onChange={(next) => choose({ kind: next ?? kind })}
          />
          {kind === 'items' ? (
            <MonthFields month={choice.month} year={choice.year} onChange={choose} />
          ) : (
            <RangeField
              range={range}
              onChange={(next) =>
                choose({ range: kind === 'balance_sheet' ? balanceRange(next, range) : next })
              }
            />
          )}
          {kind === 'party_statement' && (
            <PartySelect
              isView
              label={t('common.field.party')}
              value={partyId}
              onChange={(id) => choose({ partyId: id })}
            />
          )}
          {kind !== 'items' && (
            <Button
              leftSection={<IconDownload size={16} stroke={1.6} />}
              loading={pdf.isRunning}
              onClick={() => pdf.download(kind, choice)}
            >
              {t('reports.buttons.downloadPdf')}
            </Button>
          )}
        </div>
      </Card>
      <FailureAlert error={pdf.error} onClose={pdf.forget} />
      <ChosenReport choice={choice} />
    </Stack>
  );
}
