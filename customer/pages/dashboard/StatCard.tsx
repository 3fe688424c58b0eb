import { Card } from '@mantine/core';
import type { TablerIcon } from '@tabler/icons-react';
import classes from './StatCard.module.css';

interface StatCardProps {
  label: string;
  value: number;
  icon: TablerIcon;
  color: string;
}

export const StatCard = ({ label, value, icon: Icon, color }: StatCardProps) => (
  <Card className={classes.card}>
    <div>
      <div className={classes.label}>{label}</div>
      <div className={classes.value}>{value}</div>
    </div>
    <span
      className={classes.tile}
      style={{
        background: `var(--mantine-color-${color}-light)`,
        color: `var(--mantine-color-${color}-light-color)`,
      }}
    >
      <Icon size={20} stroke={1.6} />
    </span>
  </Card>
);
