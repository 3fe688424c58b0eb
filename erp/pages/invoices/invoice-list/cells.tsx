import { Code } from '../../../shared/Code';
import classes from './rows.module.css';

/** The number of a quote or receipt; on phones with the date. */
export const NumberCell = ({ name, day }: { name: string; day: string }) => (
  <>
    <Code>{name}</Code>
    <span className={classes.onPhone}>
      {' · '}
      <Code>{day}</Code>
    </span>
  </>
);
