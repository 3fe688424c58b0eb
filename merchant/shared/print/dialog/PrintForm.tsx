import { Alert, Button, Group, Loader, Tabs, Text } from '@mantine/core';
import IconEye from '@tabler/icons-react/icons/IconEye';
import IconEyeOff from '@tabler/icons-react/icons/IconEyeOff';
import IconFileTypePdf from '@tabler/icons-react/icons/IconFileTypePdf';
import IconPrinter from '@tabler/icons-react/icons/IconPrinter';
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import type { PressableChange } from '../../../../common/office/calls/useChange';
import type { PdfRequest } from '../../../api/print/printPdf';
import { printOrdersQuery } from '../../../api/print/printTemplates';
import { companyProfileQuery } from '../../../api/settings/company';
import { companyBusiness, mergeBusinessDetails, omitEmptyDetails } from '../engine/business';
import { canPrintPages } from '../printPages';
import { usePrintSettings } from '../usePrintSettings';
import { BusinessTab } from './BusinessTab';
import { DocumentTab } from './DocumentTab';
import classes from './dialog.module.css';
import { FieldsTab } from './FieldsTab';
import { NoPrinterNotice } from './NoPrinterNotice';
import { PrintJob } from './PrintJob';
import { PrintPreview } from './PrintPreview';
import { type ChosenTemplates, useTemplateChoice } from './useTemplateChoice';

interface PrintFormProps {
  orderIds: readonly number[];
  picked: ChosenTemplates;
  onPick(picked: ChosenTemplates): void;
  showsPreview: boolean;
  onShowPreview(shows: boolean): void;
  pdf: PressableChange<PdfRequest>;
  onClose(): void;
}

export function PrintForm(props: PrintFormProps) {
  const { orderIds, picked, onPick, showsPreview, onShowPreview, pdf, onClose } = props;
  const { t } = useTranslation();
  const [typed, change] = usePrintSettings();
  const company = useQuery(companyProfileQuery());
  const profile = useMemo(() => companyBusiness(company.data), [company.data]);
  const settings = useMemo(
    () => ({ ...typed, ...mergeBusinessDetails(omitEmptyDetails(typed), profile) }),
    [typed, profile],
  );
  const choice = useTemplateChoice(orderIds, settings, picked);
  const records = useQuery({ ...printOrdersQuery(orderIds), enabled: orderIds.length > 0 });
  const orders = records.data ?? [];
  const missingIds = records.data ? orderIds.filter((id) => !orders.some((order) => order.id === id)) : [];
  const [isPrinting, setIsPrinting] = useState(false);
  const queryClient = useQueryClient();

  const { documentType, scalePct, grayscale } = settings;
  const pdfChoice = documentType === 'sticker' ? choice.sticker : choice.invoice;
  const pdfTemplate = pdfChoice.isDesigned ? pdfChoice.selected : undefined;
  const canPrint = canPrintPages();
  const isWaiting = choice.isLoading || company.isLoading || orders.length === 0;

  async function print() {
    try {
      // A colleague may have corrected an address while the dialog was open.
      await queryClient.fetchQuery({ ...printOrdersQuery(orderIds), staleTime: 0 });
      setIsPrinting(true);
    } catch {
      // The error is shown above the buttons.
    }
  }

  const pages = {
    orders,
    settings,
    customFieldsByOrder: choice.customFields,
    resolveOverride: choice.templateOf,
  };

  const templateHint = choice.isTemplated && (
    <Text size="sm" c="dimmed" my="xs">
      {t('orders.print.templateOverridesHint')}
    </Text>
  );

  return (
    <>
      <Group gap="sm">
        <Text component="bdi" size="sm" c="dimmed">
          {t('orders.print.count', { count: orderIds.length })}
        </Text>
        {choice.isLoading && (
          <Group gap={6} role="status">
            <Loader size={14} />
            <Text size="sm" c="dimmed">
              {t('common.loading')}
            </Text>
          </Group>
        )}
      </Group>
      <FailureAlert title={t('common.error')} error={choice.error} onRetry={choice.retry} />
      <FailureAlert title={t('common.error')} error={company.error} onRetry={company.refetch} />

      <Tabs defaultValue="document" keepMounted={false}>
        <Tabs.List className={classes.tabs}>
          <Tabs.Tab value="document">{t('orders.print.documentTab')}</Tabs.Tab>
          <Tabs.Tab value="business">{t('orders.print.businessTab')}</Tabs.Tab>
          <Tabs.Tab value="fields">{t('orders.print.fieldsTab')}</Tabs.Tab>
        </Tabs.List>
        <Tabs.Panel value="document" pt="md">
          <DocumentTab
            settings={settings}
            onChange={change}
            choice={choice}
            onPick={(category, id) => onPick({ ...picked, [category]: id })}
          />
          {templateHint}
        </Tabs.Panel>
        <Tabs.Panel value="business" pt="md">
          {templateHint}
          <BusinessTab typed={typed} company={profile} onChange={change} />
        </Tabs.Panel>
        <Tabs.Panel value="fields" pt="md">
          <FieldsTab settings={settings} onChange={change} choice={choice} />
        </Tabs.Panel>
      </Tabs>

      <FailureAlert title={t('common.error')} error={records.error} onRetry={records.refetch} />
      {missingIds.length > 0 && (
        <Alert color="yellow" my="xs">
          {t('orders.print.gone', { count: missingIds.length, ids: missingIds.join(', ') })}
        </Alert>
      )}
      {!canPrint && <NoPrinterNotice hasPdf={pdfTemplate !== undefined} />}
      <div className={classes.actions}>
        <FailureAlert title={t('common.error')} error={pdf.error} />
        <div className={classes.buttons}>
          <Button onClick={onClose}>{t('common.cancel')}</Button>
          {pdfTemplate && (
            <Button
              variant={canPrint ? undefined : 'filled'}
              leftSection={<IconFileTypePdf size={16} stroke={1.6} />}
              loading={pdf.isPending}
              disabled={choice.isLoading}
              onClick={() =>
                pdf.press({
                  templateId: pdfTemplate.id,
                  templateName: pdfTemplate.name,
                  orderIds,
                  scale: scalePct,
                  grayscale,
                })
              }
            >
              {t('orders.print.serverPdf')}
            </Button>
          )}
          <Button
            leftSection={
              showsPreview ? <IconEyeOff size={16} stroke={1.6} /> : <IconEye size={16} stroke={1.6} />
            }
            disabled={isWaiting}
            onClick={() => onShowPreview(!showsPreview)}
          >
            {t(showsPreview ? 'orders.print.hidePreview' : 'orders.print.showPreview')}
          </Button>
          {canPrint && (
            <Button
              variant="filled"
              leftSection={<IconPrinter size={16} stroke={1.6} />}
              loading={records.isFetching || isPrinting}
              disabled={isWaiting}
              onClick={print}
            >
              {t('orders.print.print')}
            </Button>
          )}
        </div>
      </div>

      {showsPreview && !isWaiting && <PrintPreview {...pages} />}
      {isPrinting && <PrintJob {...pages} onDone={() => setIsPrinting(false)} />}
    </>
  );
}
