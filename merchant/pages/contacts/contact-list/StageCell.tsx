import { Loader, Menu } from '@mantine/core';
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { createContext, use } from 'react';
import { errorText } from '../../../../common/office/calls/errorText';
import { useChange } from '../../../../common/office/calls/useChange';
import { RowMenu } from '../../../../common/office/table/RowMenu';
import {
  type Contact,
  type ContactSubStatus,
  contactQueries,
  stageChanges,
  stageMove,
} from '../../../api/sales/contacts';
import { stagesToMoveTo } from '../../../api/sales/contactVocabulary';
import { ShowIfPermitted } from '../../../frame/Gates';
import { i18n } from '../../../frame/i18n';
import { StageBadge } from '../shared/StageBadge';
import classes from './contactCells.module.css';

/** Tells the page how a move to another stage went: an error, or null. */
export const OnStageMoved = createContext((_error: unknown): void => undefined);

/** The contact's stage, and the menu that moves it to another one. */
export const StageCell = ({ contact }: { contact: Contact }) => (
  <span className={classes.stage}>
    <StageBadge stage={contact.sub_status} />
    <ShowIfPermitted code="action.contact.change_sub_status">
      <MoveMenu contact={contact} />
    </ShowIfPermitted>
  </span>
);

function MoveMenu({ contact: { id, sub_status } }: { contact: Contact }) {
  const queryClient = useQueryClient();
  const onMoved = use(OnStageMoved);
  const { press, isPending } = useChange(stageChanges.move, {
    onDone: () => onMoved(null),
    onFailure: onMoved,
  });
  return (
    <RowMenu
      label={i18n.t('contacts.changeSubStatus')}
      className={classes.change}
      onApproach={() => void queryClient.prefetchQuery(contactQueries.subStatuses())}
    >
      {() => (
        <Stages isMoving={isPending} onChoose={(stage) => press(stageMove(id, sub_status?.code, stage))} />
      )}
    </RowMenu>
  );
}

interface StagesProps {
  /** The last choice is still on its way. */
  isMoving: boolean;
  onChoose: (stage: ContactSubStatus) => void;
}

function Stages({ isMoving, onChoose }: StagesProps) {
  const { data, error, isPending } = useQuery(contactQueries.subStatuses());
  return (
    <>
      <Menu.Label>{i18n.t('contacts.moveSubStatus')}</Menu.Label>
      {isPending && <Loader size="xs" m="xs" />}
      {error && <Menu.Label c="red">{errorText(error)}</Menu.Label>}
      {stagesToMoveTo(data ?? []).map((stage) => (
        <Menu.Item key={stage.id} disabled={isMoving} onClick={() => onChoose(stage)}>
          {stage.label_bn}
        </Menu.Item>
      ))}
    </>
  );
}
