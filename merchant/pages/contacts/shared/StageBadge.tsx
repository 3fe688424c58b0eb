import { luminance } from '@mantine/core';
import type { ContactSubStatus } from '../../../api/sales/contacts';
import classes from './StageBadge.module.css';

/** Luminance above which dark text is more readable than white. */
const LIGHT_TEXT_LUMINANCE = 0.18;

/** A contact's stage in its own colour. */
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
      style={{ background: color, color: luminance(color) > LIGHT_TEXT_LUMINANCE ? '#16202e' : '#fff' }}
      title={label_bn}
    >
      <bdi>{label_bn}</bdi>
    </span>
  );
}
