import type { TFunction } from 'i18next';
import { INVOICE_DOC_TYPES } from '../../../api/sales/invoices';

export const invoiceDocTypeOptions = (t: TFunction<'erp'>) =>
  INVOICE_DOC_TYPES.map((value) => ({ value, label: t(`ar.docType.${value}`) }));
