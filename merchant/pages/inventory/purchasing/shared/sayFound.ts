import { showSuccessToast } from '../../../../../common/office/toasts';
import { i18n } from '../../../../frame/i18n';

/** A press that got no answer had saved it all the same. The same may have been meant anew, so its number is told. */
export const sayFound = (number: string) =>
  showSuccessToast(i18n.t('inventory.purchasing.alreadySaved', { no: number }));
