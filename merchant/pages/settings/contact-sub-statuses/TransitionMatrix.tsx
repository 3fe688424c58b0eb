import { Switch } from '@mantine/core';
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { toastFailure } from '../../../../common/office/toasts';
import {
  type ContactSubStatus,
  type SubStatusTransition,
  subStatusChanges,
} from '../../../api/sales/contacts';
import classes from './TransitionMatrix.module.css';

interface TransitionMatrixProps {
  statuses: readonly ContactSubStatus[];
  transitions: readonly SubStatusTransition[];
}

/** Allowed moves from the stage of a row to the stage of a column. */
export function TransitionMatrix({ statuses, transitions }: TransitionMatrixProps) {
  const { t } = useTranslation();
  const moveKey = (from: number, to: number) => `${from} ${to}`;
  const allowed = new Set(
    transitions
      .filter(({ active }) => active)
      .map(({ from_status, to_status }) => moveKey(from_status.id, to_status.id)),
  );
  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: without it a table that scrolls can't be scrolled by keyboard
    <div className={classes.scroll} tabIndex={0}>
      <table className={classes.matrix}>
        <thead>
          <tr>
            <th scope="col">{t('contacts.subStatusFrom')}</th>
            {statuses.map(({ id, label_bn }) => (
              <th key={id} scope="col">
                {label_bn}
              </th>
            ))}
          </tr>
        </thead>
        <tbody>
          {statuses.map((from) => (
            <tr key={from.id}>
              <th scope="row">{from.label_bn}</th>
              {statuses.map((to) => (
                <td key={to.id}>
                  {from === to ? (
                    <span className={classes.none}>—</span>
                  ) : (
                    <MoveSwitch
                      from={from.id}
                      to={to.id}
                      label={`${from.label_bn} → ${to.label_bn}`}
                      isAllowed={allowed.has(moveKey(from.id, to.id))}
                    />
                  )}
                </td>
              ))}
            </tr>
          ))}
        </tbody>
      </table>
    </div>
  );
}

interface MoveSwitchProps {
  from: number;
  to: number;
  label: string;
  isAllowed: boolean;
}

const MoveSwitch = memo(function MoveSwitch({ from, to, label, isAllowed }: MoveSwitchProps) {
  const { press, shown } = useChange(subStatusChanges.allowMove, {
    onFailure: toastFailure,
  });
  return (
    <Switch
      size="sm"
      aria-label={label}
      checked={shown?.enabled ?? isAllowed}
      onChange={(event) =>
        press({ from_status_id: from, to_status_id: to, enabled: event.currentTarget.checked })
      }
    />
  );
});
