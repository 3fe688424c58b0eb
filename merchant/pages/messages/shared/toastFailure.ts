import { errorText } from '../../../../common/office/calls/errorText';
import { showErrorToast } from '../../../../common/office/toasts';

/** For what fails out of sight of its button. */
export const toastFailure = (error: unknown) => showErrorToast(errorText(error));
