import IconFileText from '@tabler/icons-react/icons/IconFileText';
import { Ltr } from '../../../common/office/Ltr';
import type { EmployeeNote } from '../../api/orders/orders';
import classes from './cells.module.css';

const NOTES_PREVIEW_COUNT = 3;

/** The first notes, one line each, and how many more there are. */
export function NotesLines({ notes }: { notes: readonly EmployeeNote[] }) {
  if (notes.length === 0) return <IconFileText size={18} stroke={1.6} />;
  const more = notes.length - NOTES_PREVIEW_COUNT;
  return (
    <>
      {notes.slice(0, NOTES_PREVIEW_COUNT).map(({ id, note }) => (
        <span key={id} className={`${classes.line} ${classes.typed}`} dir="auto">
          {note}
        </span>
      ))}
      {more > 0 && (
        <span className={`${classes.line} ${classes.dim}`}>
          <Ltr>+{more} more</Ltr>
        </span>
      )}
    </>
  );
}
