import { type OfficeWord, sayWith } from '../../common/office/words';
import { i18n } from './i18n';

/** Where the CRM's dictionary has the words of the office kit. */
const KEYS = {
  error: 'common.error',
  retry: 'common.retry',
  confirm: 'common.confirm',
  cancel: 'common.cancel',
  close: 'newUpdate.close',
  call: 'common.call',
  whatsapp: 'common.whatsapp',
  copy: 'common.copy',
  copied: 'common.copied',
  copyFailed: 'common.copyFailed',
  scrollLeft: 'common.scrollLeft',
  scrollRight: 'common.scrollRight',
  columns: 'orders.columnVisibilityAndOrder',
  columnsHint: 'orders.columnOrderHint',
  resetColumns: 'orders.resetColumnLayout',
  dragColumn: 'orders.columnDragHandle',
  moveColumnUp: 'orders.moveColumnUp',
  moveColumnDown: 'orders.moveColumnDown',
} as const satisfies Record<OfficeWord, string>;

sayWith((word) => i18n.t(KEYS[word]));
