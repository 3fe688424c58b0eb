import { Alert, Anchor, Badge, Button, Group, List, SimpleGrid, Stack, Text } from '@mantine/core';
import { useRef, useState } from 'react';
import { Link } from 'react-router';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { saveBlob } from '../../../../common/office/saveBlob';
import { DataTable } from '../../../../common/office/table/DataTable';
import { downloadTaxReturnCsv, exportTaxReturnJson, type VatReturn } from '../../../api/treasury/tax';
import { useTranslation } from '../../../frame/useTranslation';
import { useOpenCompany } from '../../../shared/companies/useOpenCompany';
import { Figure } from '../../../shared/Figure';
import { amountColumn } from '../../../shared/figures/amountColumn';
import { NotFilingBanner } from '../shared/NotFilingBanner';
import type { WorksheetView } from '../shared/useTaxView';
import { Registers } from './Registers';

type RegisterView = Partial<Pick<WorksheetView, 'register' | 'band'>>;

interface WorksheetProps {
  view: WorksheetView;
  worksheet: NonNullable<VatReturn['worksheet']>;
  /** The form has been changed since. */
  isOutdated: boolean;
  /** Shows another register, or the sales of one rate. */
  onViewChange(changes: RegisterView): void;
}

async function saveJson(id: number) {
  const text = JSON.stringify(await exportTaxReturnJson(id), null, 2);
  saveBlob(new Blob([text], { type: 'application/json' }), `mushak_${id}.json`);
}

/** The figures of a return. Each one links to the lines of the registers that it is the sum of. */
export function Worksheet({ view, worksheet, isOutdated, onViewChange }: WorksheetProps) {
  const { t } = useTranslation();
  const { id, validation } = view.vatReturn;
  const { boxes, sources, output, registers } = worksheet;
  const lines = useRef<HTMLDivElement>(null);
  const company = useOpenCompany();
  const registerLink = (register: WorksheetView['register'], text: string, rate?: string) => (
    <Anchor
      component="button"
      inherit
      onClick={() => {
        onViewChange({ register, band: rate });
        lines.current?.scrollIntoView({ block: 'nearest' });
      }}
    >
      {text}
    </Anchor>
  );
  const period = t('common.dateRange.to', { from: view.form.start, to: view.form.end });
  const rates =
    output?.by_rate && Object.entries(output.by_rate).map(([rate, sums]) => ({ id: rate, ...sums }));
  return (
    <Stack style={{ minWidth: 0 }}>
      <PageCard title={t('tax.tabs.returns')} end={<Ltr>{period}</Ltr>}>
        {isOutdated && (
          <Text c="orange" mb="sm" role="status">
            {t('tax.returns.outdated', { period })}
          </Text>
        )}
        <SimpleGrid cols={{ base: 1, md: 2 }}>
          <SimpleGrid cols={2}>
            <Figure
              label={t('tax.returns.summary.outputVat')}
              value={boxes?.output_vat ?? 0}
              note={registerLink('sales', t('tax.returns.tabs.sales'))}
            />
            <Figure
              label={t('tax.returns.summary.inputVat')}
              value={boxes?.input_vat ?? 0}
              note={registerLink('purchase', t('tax.returns.tabs.purchase'))}
            />
            <Figure
              label={t('tax.returns.summary.netPayable')}
              value={boxes?.net_payable ?? 0}
              isMain
              note={`${t('tax.returns.summary.outputVat')} − ${t('tax.returns.summary.inputVat')}`}
            />
            <div>
              <Text size="sm" c="dimmed">
                {t('tax.returns.summary.sources')}
              </Text>
              <Text fw={700} size="sm">
                <Ltr>
                  {t('tax.returns.sources', {
                    invoices: sources?.invoices ?? 0,
                    vendorBills: sources?.vendor_bills ?? 0,
                    taxDocuments: sources?.tax_documents ?? 0,
                  })}
                </Ltr>
              </Text>
            </div>
          </SimpleGrid>
          {rates && (
            <DataTable
              minWidth={280}
              rows={rates}
              columns={[
                {
                  head: t('tax.returns.rateBandTable.rateBandPercent'),
                  cell: ({ id: rate }) => registerLink('sales', rate, rate),
                },
                amountColumn(
                  t('tax.returns.rateBandTable.taxable'),
                  rates,
                  ({ taxable_value }) => taxable_value,
                ),
                amountColumn(t('tax.returns.rateBandTable.vat'), rates, ({ vat }) => vat),
              ]}
            />
          )}
        </SimpleGrid>
      </PageCard>

      <div ref={lines} style={{ scrollMarginTop: 92 }}>
        <Registers
          registers={registers}
          register={view.register}
          band={view.band}
          onViewChange={onViewChange}
        />
      </div>

      <NotFilingBanner />
      {!validation.ok && (
        <Alert color="orange" title={t('tax.returns.validationFailedTitle')}>
          <List size="sm">
            {validation.errors.map((error) => (
              <List.Item key={error}>{error}</List.Item>
            ))}
          </List>
          {company && !company.bin_vat && (
            <Anchor component={Link} to="/settings/company">
              {t('common.user.settingsCompany')}
            </Anchor>
          )}
        </Alert>
      )}
      <Group>
        <ExportButton disabled={!validation.ok} save={() => saveJson(id)}>
          {t('tax.returns.exportJson')}
        </ExportButton>
        <ExportButton disabled={!validation.ok} save={() => downloadTaxReturnCsv(id)}>
          {t('tax.returns.exportCsv')}
        </ExportButton>
        <Badge color="red" variant="outline">
          {t('tax.returns.notNbrFiling')}
        </Badge>
      </Group>
    </Stack>
  );
}

interface ExportButtonProps {
  disabled: boolean;
  save(): Promise<unknown>;
  children: string;
}

function ExportButton({ disabled, save, children }: ExportButtonProps) {
  const [state, setState] = useState({ isPending: false, error: null as unknown });
  return (
    <>
      <Button
        disabled={disabled}
        loading={state.isPending}
        onClick={() => {
          setState({ isPending: true, error: null });
          save().then(
            () => setState({ isPending: false, error: null }),
            (error: unknown) => setState({ isPending: false, error }),
          );
        }}
      >
        {children}
      </Button>
      <FailureAlert error={state.error} />
    </>
  );
}
