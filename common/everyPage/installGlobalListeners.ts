import { chooseFilesAnew } from './chooseFilesAnew';
import { closeUpperDialog } from './closeUpperDialog';
import { goPastDates } from './goPastDates';
import { ignoreStrayClicks } from './ignoreStrayClicks';
import { keepFocus } from './keepFocus';
import { revealFocused } from './revealFocused';
import { selectFocused } from './selectFocused';
import { sendByEnter } from './sendByEnter';
import { takeDroppedFiles } from './takeDroppedFiles';
import { takeEveryDigit } from './takeEveryDigit';
import { takeShortYears } from './takeShortYears';

/** Document-wide listeners that all programs share. */
export function installGlobalListeners(): void {
  keepFocus();
  ignoreStrayClicks();
  revealFocused();
  selectFocused();
  takeDroppedFiles();
  chooseFilesAnew();
  takeEveryDigit();
  takeShortYears();
  sendByEnter();
  goPastDates();
  closeUpperDialog();
}
