import { luminance } from '@mantine/core';
import type { ContactSubStatus } from '../../../api/sales/contacts';
import classes from './StageBadge.module.css';

/** From here on the ink can be read better than white. */
const BRIGHT = 0.18;

/** The stage that a contact has reached, in the stage's own colour. */
export function StageBadge({
  stage,
}: {
  stage: Pick<ContactSubStatus, 'label_bn' | 'color'> | null | undefined;
}) {
  if (!stage) return <span className={classes.none}>—</span>;
  const { color, label_bn } = stage;
  return (
    <span
      className={classes.badge}
      style={{ background: color, color: luminance(color) > BRIGHT ? '#16202e' : '#fff' }}
      title={label_bn}
    >
      <bdi>{label_bn}</bdi>
    </span>
  );
}
