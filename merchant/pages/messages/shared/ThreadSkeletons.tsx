import { Skeleton } from '@mantine/core';
import classes from './ThreadRow.module.css';

const ROWS = [1, 2, 3, 4, 5, 6];

/** Placeholder while the conversations are loading. */
export const ThreadSkeletons = () => (
  <div role="status">
    {ROWS.map((row) => (
      <div key={row} className={classes.row}>
        <Skeleton circle height={44} />
        <div className={classes.texts}>
          <Skeleton height={10} width={`${20 + ((row * 7) % 15)}%`} />
          <Skeleton height={10} mt={12} width={`${35 + ((row * 11) % 25)}%`} />
        </div>
      </div>
    ))}
  </div>
);
