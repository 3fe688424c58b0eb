import { acceptDroppedFiles } from './acceptDroppedFiles';
import { allowSameFileAgain } from './allowSameFileAgain';
import { closeTopDialogOnEscape } from './closeTopDialogOnEscape';
import { completeShortYears } from './completeShortYears';
import { convertTypedDigits } from './convertTypedDigits';
import { ignoreStrayClicks } from './ignoreStrayClicks';
import { restoreLostFocus } from './restoreLostFocus';
import { scrollToFocused } from './scrollToFocused';
import { selectValueOnFocus } from './selectValueOnFocus';
import { skipCalendarButtons } from './skipCalendarButtons';
import { submitOnEnter } from './submitOnEnter';

/** Document-wide listeners that all programs share. */
export function installGlobalListeners(): void {
  restoreLostFocus();
  ignoreStrayClicks();
  scrollToFocused();
  selectValueOnFocus();
  acceptDroppedFiles();
  allowSameFileAgain();
  convertTypedDigits();
  completeShortYears();
  submitOnEnter();
  skipCalendarButtons();
  closeTopDialogOnEscape();
}
