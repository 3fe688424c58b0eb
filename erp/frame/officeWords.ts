import { setColumnStorageNames } from '../../common/office/table/useColumns';
import { type OfficeWord, setLocalize, translateFailureWords } from '../../common/office/words';
import type { TextKey } from './textKey';
import { t } from './useTranslation';

/** The translation keys for the texts of the shared office components. */
const KEYS = {
  error: 'common.error',
  retry: 'office.retry',
  confirm: 'office.confirm',
  cancel: 'common.actions.cancel',
  close: 'common.actions.close',
  call: 'office.call',
  whatsapp: 'office.whatsapp',
  copy: 'office.copy',
  copied: 'office.copied',
  copyFailed: 'office.copyFailed',
  scrollLeft: 'office.scrollLeft',
  scrollRight: 'office.scrollRight',
  columns: 'office.columns',
  columnsHint: 'office.columnsHint',
  resetColumns: 'office.resetColumns',
  dragColumn: 'office.dragColumn',
  moveColumnUp: 'office.moveColumnUp',
  moveColumnDown: 'office.moveColumnDown',
  dragHelp: 'office.dragHelp',
  place: 'office.place',
  save: 'common.actions.save',
  edit: 'common.actions.edit',
  remove: 'common.actions.remove',
  loading: 'common.loading',
  all: 'common.option.all',
  clearFilters: 'common.clearFilters',
  noMatch: 'office.noMatch',
  selected: 'office.selected',
  clearSelection: 'office.clearSelection',
  notANumber: 'office.notANumber',
  wholeNumber: 'common.validation.wholeNumber',
  fewerDecimals: 'office.fewerDecimals',
  atLeast: 'office.atLeast',
  atMost: 'office.atMost',
  changedMeanwhile: 'office.changedMeanwhile',
  somethingMissing: 'office.somethingMissing',
  notSavedYet: 'office.notSavedYet',
  savedAtFirstPress: 'office.savedAtFirstPress',
} as const satisfies Record<OfficeWord, TextKey>;

translateFailureWords((name, english) => t(`office.${name}`, { defaultValue: english }));
setLocalize((word, values) => t(KEYS[word], values ?? {}));
setColumnStorageNames((table) => ({ key: `brimvale.erp.table_columns.${table}` }));
