import { type ReactNode, useId } from 'react';
import { useInfiniteScroll } from '../../../common/loading/useInfiniteScroll';
import classes from './HistoryList.module.css';

interface HistoryListProps {
  title: string;
  /** `phone` is the cell's position on phones, where an entry has two lines with two cells each. */
  columns: readonly { head: string; phone: 1 | 2 | 3 | 4; end?: boolean }[];
  /** A cell for each column. */
  lines: readonly { id: number; cells: readonly ReactNode[] }[];
  empty: string;
}

/** A contact's history in the expanded row of a board: a table on wide screens, two lines per entry on phones. */
export function HistoryList({ title, columns, lines, empty }: HistoryListProps) {
  const titleId = useId();
  const { shown, end } = useInfiniteScroll(lines.length);
  return (
    <section className={classes.frame} aria-labelledby={titleId}>
      <h2 id={titleId} className={classes.title}>
        {title}
      </h2>
      {lines.length === 0 ? (
        empty
      ) : (
        <ul className={classes.list} aria-labelledby={titleId}>
          <li className={`${classes.line} ${classes.head}`} aria-hidden>
            {columns.map(({ head, end }) => (
              <span key={head} data-end={end}>
                {head}
              </span>
            ))}
          </li>
          {lines.slice(0, shown).map(({ id, cells }) => (
            <li key={id} className={classes.line}>
              {columns.map(({ head, phone, end: isEnd }, index) => (
                <span key={head} data-phone={phone} data-end={isEnd}>
                  {cells[index]}
                </span>
              ))}
            </li>
          ))}
          {end && <li ref={end} aria-hidden />}
        </ul>
      )}
    </section>
  );
}
