import { setColumnStorageNames } from '../../common/office/table/useColumns';
import { type OfficeWord, setLocalize, translateFailureWords } from '../../common/office/words';
import { i18n } from './i18n';

/** The translation keys for the texts of the office kit. */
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
  dragHelp: 'common.dragHelp',
  place: 'common.place',
  save: 'common.save',
  edit: 'common.edit',
  remove: 'common.remove',
  loading: 'common.loading',
  all: 'common.all',
  clearFilters: 'contacts.filterClear',
  noMatch: 'common.noMatch',
  selected: 'opsQueue.bulkSelected',
  clearSelection: 'opsQueue.bulkClear',
  notANumber: 'common.notANumber',
  wholeNumber: 'common.wholeNumber',
  fewerDecimals: 'common.fewerDecimals',
  atLeast: 'common.atLeast',
  atMost: 'common.atMost',
  changedMeanwhile: 'common.changedMeanwhile',
  somethingMissing: 'common.somethingMissing',
  notSavedYet: 'common.notSavedYet',
  savedAtFirstPress: 'common.savedAtFirstPress',
} as const satisfies Record<OfficeWord, string>;

translateFailureWords((name) => i18n.t(`common.${name}`));
setLocalize((word, values) => i18n.t(KEYS[word], values ?? {}));
setColumnStorageNames((table) => ({
  key: `brimvale.crm.table_columns.${table}`,
  legacyKey: `brimvale.crm.orders_hidden_columns.${table}`,
}));
