import { createContext, use } from 'react';
import { useChange } from '../../../../common/office/calls/useChange';
import { type Contact, stageChanges, stageMove } from '../../../api/sales/contacts';
import { ShowIfPermitted } from '../../../frame/Gates';
import { StageEntries, StageMenu } from '../../../shared/cells/StageMenu';
import { StageBadge } from '../shared/StageBadge';
import classes from './contactCells.module.css';

/** Reports the error of a stage change to the page, or null if it succeeded. */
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
  const onMoved = use(OnStageMoved);
  const { press, isPending } = useChange(stageChanges.move, {
    onDone: () => onMoved(null),
    onFailure: onMoved,
  });
  return (
    <StageMenu>
      {() => (
        <StageEntries
          isMoving={isPending}
          onChoose={(stage) => press(stageMove(id, sub_status?.code, stage))}
        />
      )}
    </StageMenu>
  );
}
