import { Alert, Checkbox, Select, SimpleGrid } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { getChoices } from '../../../../../common/office/form/getChoices';
import { useRecordForm } from '../../../../../common/office/form/useRecordForm';
import { showSuccessToast } from '../../../../../common/office/toasts';
import { useToday } from '../../../../../common/values/useToday';
import { invoiceChanges, invoiceQueries } from '../../../../api/sales/invoices';
import { useTranslation } from '../../../../frame/useTranslation';
import { DateField } from '../../../../shared/DateField';
import { FormDialog } from '../../../../shared/FormDialog';
import { CustomerSelect } from '../../../../shared/pickers/CustomerSelect';
import { ProjectSelect } from '../../../../shared/pickers/ProjectSelect';
import { invoiceDocTypeOptions } from '../../shared/docTypes';
import { LineFieldset } from '../LineFieldset';
import { checkInvoice, type InvoiceValues, invoiceFields, NEW_INVOICE, withDocType } from './invoiceForm';
import { OriginField } from './OriginField';

export function NewInvoice({ opened, onClose }: { opened: boolean; onClose(): void }) {
  const { t } = useTranslation();
  const invoices = getChoices(useQuery({ ...invoiceQueries.list(), enabled: opened }));
  const form = useRecordForm({
    record: { ...NEW_INVOICE, invoice_date: useToday() },
    change: invoiceChanges.createInvoice,
    input: (_, values) => invoiceFields(values, invoices.all),
    check: (values) => checkInvoice(values, invoices.all, t),
    onSaved({ id }) {
      onClose();
      showSuccessToast(t('ar.invoicesTab.notification.created', { id }));
    },
  });
  const { values, field, set } = form;
  const isStandard = values.doc_type === 'standard';

  return (
    <FormDialog
      title={t('ar.invoicesTab.modal.title')}
      size={640}
      opened={opened}
      onClose={onClose}
      form={form}
      saveText={t('common.actions.create')}
      isLong
    >
      <SimpleGrid cols={{ base: 1, sm: 2 }}>
        <Select
          label={t('ar.invoicesTab.modal.documentType')}
          data={invoiceDocTypeOptions(t)}
          value={values.doc_type}
          onChange={(type) => type && set(withDocType(type as InvoiceValues['doc_type']))}
        />
        <CustomerSelect
          label={t('ar.customer')}
          description={t('ar.invoicesTab.modal.customerDescription')}
          inputWrapperOrder={['label', 'input', 'description', 'error']}
          required
          data-autofocus
          {...field('party_id')}
        />
        <ProjectSelect
          label={t('ar.invoicesTab.modal.project')}
          description={t('ar.invoicesTab.modal.projectDescription')}
          inputWrapperOrder={['label', 'input', 'description', 'error']}
          {...field('project_id')}
        />
        {isStandard && (
          <Select
            label={t('ar.invoicesTab.modal.recognitionMethod')}
            data={[
              { value: 'point_in_time', label: t('ar.invoicesTab.modal.recognitionPointInTime') },
              { value: 'straight_line', label: t('ar.invoicesTab.modal.recognitionStraightLine') },
            ]}
            {...field('recognition_method')}
          />
        )}
        {values.doc_type === 'credit_note' && (
          <OriginField invoices={invoices} {...field('origin_invoice_id')} />
        )}
        {isStandard && values.recognition_method === 'straight_line' && (
          <>
            <DateField
              label={t('ar.invoicesTab.modal.recognitionStart')}
              required
              {...field('recognition_start')}
            />
            <DateField
              label={t('ar.invoicesTab.modal.recognitionEnd')}
              required
              {...field('recognition_end')}
            />
          </>
        )}
        <DateField label={t('ar.invoicesTab.modal.invoiceDate')} {...field('invoice_date')} />
        <DateField label={t('ar.invoicesTab.modal.dueDate')} {...field('due_date')} />
      </SimpleGrid>
      <LineFieldset form={form} />
      {values.doc_type === 'pro_forma' ? (
        <Alert color="brand">{t('ar.invoicesTab.modal.proFormaInfo')}</Alert>
      ) : (
        <Checkbox label={t('ar.invoicesTab.modal.postOnCreate')} {...field('post')} />
      )}
    </FormDialog>
  );
}
