import type { PrintBlock, PrintBlocks } from '../../api/print/printTemplates';
import type { TextKey } from '../../frame/textKey';

/** The labels for the blocks of the built-in invoice and sticker. */
export const BLOCK_LABELS: Readonly<Record<PrintBlock, TextKey>> = {
  companyInfo: 'orders.print.fieldCompanyInfo',
  logo: 'orders.print.fieldLogo',
  customerInfo: 'orders.print.fieldCustomerInfo',
  shippingInfo: 'orders.print.fieldShippingInfo',
  items: 'orders.print.fieldItems',
  prices: 'orders.print.fieldPrices',
  totals: 'orders.print.fieldTotals',
  status: 'orders.print.fieldStatus',
  courier: 'orders.print.fieldCourier',
  qrCode: 'orders.print.fieldQrCode',
  invoiceNo: 'orders.print.fieldInvoiceNo',
  serial: 'orders.print.fieldSerial',
  date: 'orders.print.fieldDate',
  notes: 'orders.print.fieldNotes',
};

/** Blocks are shown unless the template disables them. */
export const isBlockShown = (selection: Partial<PrintBlocks>, block: PrintBlock) =>
  selection[block] !== false;
