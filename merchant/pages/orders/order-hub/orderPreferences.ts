import { createPersistedChoice } from '../../../../common/office/createPersistedChoice';

/** How the order screens look and behave on this browser. */

const onOrOff = (isOn: (stored: string | null) => boolean) => ({
  read: isOn,
  write: (on: boolean) => (on ? '1' : '0'),
});

/** Whether the hub's columns show their settings. */
export const useColumnEditMode = createPersistedChoice(
  'brimvale.crm.column_edit_mode',
  onOrOff((stored) => stored === '1'),
);

/** Whether hub rows begin with a link to the order's page. */
export const useOrderOpenIcon = createPersistedChoice(
  'brimvale.crm.order_open_icon',
  onOrOff((stored) => stored !== '0'),
);

/** What a click on a hub row opens. */
export type RowClickMode = 'fullpage' | 'quickview' | 'none';
const ROW_CLICK_TEXTS: Record<RowClickMode, string> = { fullpage: '1', quickview: '0', none: 'none' };

export const useRowClickMode = createPersistedChoice<RowClickMode>('brimvale.crm.row_click_fullpage', {
  read: (stored) => (stored === '0' ? 'quickview' : stored === 'none' ? 'none' : 'fullpage'),
  write: (mode) => ROW_CLICK_TEXTS[mode],
});
