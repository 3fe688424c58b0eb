import { Card, type MantineColor, ThemeIcon } from '@mantine/core';
import type { ReactNode } from 'react';
import { Link } from 'react-router';
import classes from './KpiCard.module.css';

interface KpiCardProps {
  label: string;
  value: ReactNode;
  hint?: string | undefined;
  badge?: ReactNode;
  /** The page with the entries behind the figure. The whole card then links to it. */
  to?: string | undefined;
  icon?: ReactNode;
  iconColor?: MantineColor;
}

const DAY = /(\d{4}-\d\d-\d\d)/;
/** Prevents line breaks within dates. */
const keepWhole = (part: string, index: number) =>
  DAY.test(part) ? (
    <bdi key={index} className={classes.day}>
      {part}
    </bdi>
  ) : (
    part
  );

/** A key figure with its label above. */
export function KpiCard({ label, value, hint, badge, to, icon, iconColor = 'gray' }: KpiCardProps) {
  const content = (
    <>
      <span className={classes.head}>
        <span className={classes.label}>{label}</span>
        {icon && (
          <ThemeIcon className={classes.icon} variant="light" color={iconColor} size={32} aria-hidden>
            {icon}
          </ThemeIcon>
        )}
      </span>
      <span className={classes.value}>
        {value}
        {badge}
      </span>
      {hint && (
        <span className={classes.hint}>
          <bdi dir={/\p{L}/u.test(hint) ? undefined : 'ltr'}>{hint.split(DAY).map(keepWhole)}</bdi>
        </span>
      )}
    </>
  );
  return to ? (
    <Card component={Link} to={to} className={classes.card}>
      {content}
    </Card>
  ) : (
    <Card className={classes.card}>{content}</Card>
  );
}

export const KpiRow = ({ children }: { children: ReactNode }) => (
  <div className={classes.row}>{children}</div>
);
