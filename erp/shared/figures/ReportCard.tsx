import { Card, Title } from '@mantine/core';
import { type ReactNode, useId } from 'react';
import { MoneyText } from '../MoneyText';
import classes from './ReportCard.module.css';

interface ReportCardProps {
  title: ReactNode;
  /** The totals, with the most important one last. */
  totals?: ReactNode;
  children?: ReactNode;
}

/** A report's rows below its title and totals. */
export function ReportCard({ title, totals, children }: ReportCardProps) {
  const titleId = useId();
  return (
    <Card component="section" aria-labelledby={titleId} padding={0} className={classes.card}>
      <div className={classes.head}>
        <Title order={2} size="h3" id={titleId}>
          {title}
        </Title>
        {totals && <div className={classes.totals}>{totals}</div>}
      </div>
      {children}
    </Card>
  );
}

interface TotalProps {
  label: string;
  value: string;
  /** The most important one of several totals. */
  isMain?: boolean;
}

export const Total = ({ label, value, isMain = false }: TotalProps) => (
  <span className={classes.total} data-main={isMain || undefined}>
    {label}: <MoneyText value={value} />
  </span>
);
