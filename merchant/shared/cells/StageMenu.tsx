import { Loader, Menu } from '@mantine/core';
import IconCheck from '@tabler/icons-react/icons/IconCheck';
import { useQuery, useQueryClient } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { failureText } from '../../../common/failures/failureText';
import { RowMenu } from '../../../common/office/table/RowMenu';
import { type ContactSubStatus, contactQueries } from '../../api/sales/contacts';
import { stagesToMoveTo } from '../../api/sales/contactVocabulary';
import { i18n } from '../../frame/i18n';
import classes from './StageMenu.module.css';

/** The menu button beside a customer's stage, which opens `StageEntries`. */
export function StageMenu({ children }: { children: () => ReactNode }) {
  const queryClient = useQueryClient();
  return (
    <RowMenu
      label={i18n.t('contacts.changeSubStatus')}
      className={classes.change}
      onApproach={() => void queryClient.prefetchQuery(contactQueries.subStatuses())}
    >
      {children}
    </RowMenu>
  );
}

interface StageEntriesProps {
  /** The code of the current stage, to highlight it if the row doesn't show it. */
  current?: string | undefined;
  /** True while the last choice is being saved. */
  isMoving?: boolean;
  onChoose(stage: ContactSubStatus): void;
}

export function StageEntries({ current, isMoving, onChoose }: StageEntriesProps) {
  const { data, error, isPending } = useQuery(contactQueries.subStatuses());
  return (
    <>
      <Menu.Label>{i18n.t('contacts.moveSubStatus')}</Menu.Label>
      {isPending && <Loader size="xs" m="xs" />}
      {error && <Menu.Label c="red">{failureText(error)}</Menu.Label>}
      {stagesToMoveTo(data ?? []).map((stage) => (
        <Menu.Item
          key={stage.id}
          disabled={isMoving}
          aria-current={stage.code === current || undefined}
          rightSection={stage.code === current && <IconCheck size={16} stroke={1.6} />}
          onClick={() => onChoose(stage)}
        >
          {stage.label_bn}
        </Menu.Item>
      ))}
    </>
  );
}
