import { SimpleGrid } from '@mantine/core';
import { useRecordForm } from '../../../../../common/office/form/useRecordForm';
import { showSuccessToast } from '../../../../../common/office/toasts';
import { useToday } from '../../../../../common/values/useToday';
import { quoteChanges } from '../../../../api/sales/quotes';
import { useTranslation } from '../../../../frame/useTranslation';
import { isValidAmount, isValidQty } from '../../../../shared/amounts';
import { DateField } from '../../../../shared/DateField';
import { lineOf, NEW_LINE } from '../../../../shared/documentLine';
import { FormDialog } from '../../../../shared/FormDialog';
import { PartySelect } from '../../../../shared/pickers/PartySelect';
import { LineFieldset } from '../LineFieldset';

export function NewQuote({ opened, onClose }: { opened: boolean; onClose(): void }) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: { ...NEW_LINE, party_id: null as number | null, quote_date: useToday() },
    change: quoteChanges.createQuote,
    input: (_, quote) => ({
      party_id: quote.party_id as number,
      quote_date: quote.quote_date,
      memo: quote.memo,
      lines: [lineOf(quote)],
    }),
    check: ({ party_id, quote_date, qty, unit_price }) => ({
      party_id: party_id === null ? t('ar.quotesTab.validation.customerRequired') : null,
      quote_date: quote_date ? null : t('common.validation.dateRequired'),
      qty: isValidQty(qty || '1') ? null : t('common.validation.invalidQty'),
      unit_price: isValidAmount(unit_price) ? null : t('ar.quotesTab.validation.invalidAmount'),
    }),
    onSaved() {
      onClose();
      showSuccessToast(t('ar.quotesTab.notification.created'));
    },
  });
  return (
    <FormDialog
      title={t('ar.quotesTab.modal.title')}
      size={640}
      opened={opened}
      onClose={onClose}
      form={form}
      saveText={t('common.actions.create')}
      isLong
    >
      <SimpleGrid cols={{ base: 1, sm: 2 }}>
        <PartySelect label={t('ar.customer')} required data-autofocus {...form.field('party_id')} />
        <DateField label={t('ar.quotesTab.modal.quoteDate')} {...form.field('quote_date')} />
      </SimpleGrid>
      <LineFieldset form={form} />
    </FormDialog>
  );
}
