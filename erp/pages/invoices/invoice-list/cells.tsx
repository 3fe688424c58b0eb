import { Code } from '../../../shared/Code';
import classes from './rows.module.css';

/** Of a quote or a receipt; on the phone with its day. */
export const NumberCell = ({ name, day }: { name: string; day: string }) => (
  <>
    <Code>{name}</Code>
    <span className={classes.onPhone}>
      {' · '}
      <Code>{day}</Code>
    </span>
  </>
);
