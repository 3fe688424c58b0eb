import { Title, UnstyledButton } from '@mantine/core';
import { useEffect, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { Ltr } from '../../../../../common/office/Ltr';
import { workflowColumnLabel } from '../../../../api/orders/orderLabels';
import type { WorkflowColumn } from '../../../../api/orders/orderWorkflows';
import classes from './settings.module.css';

interface ColumnListProps {
  columns: readonly WorkflowColumn[];
  current: WorkflowColumn;
  onPick: (column: WorkflowColumn) => void;
}

/** List of the workflow's columns, to switch between their settings. */
export function ColumnList({ columns, current, onPick }: ColumnListProps) {
  const { t, i18n } = useTranslation();
  const list = useRef<HTMLDivElement>(null);

  useEffect(() => {
    const chosen = list.current?.querySelector<HTMLElement>('[aria-current]');
    if (chosen) list.current?.scrollTo({ top: chosen.offsetTop - 60 });
  }, []);

  return (
    <section>
      <Title order={3} size="h4" mb="xs">
        {t('orders.statusListTitle')}
      </Title>
      <div ref={list} className={classes.columns}>
        {columns
          .filter(({ active }) => active)
          .map((column) => {
            const { column_key: key, color } = column;
            const label = workflowColumnLabel(column, t);
            const other = i18n.language === 'en' ? column.label_bn : column.label_en;
            return (
              <UnstyledButton
                key={key}
                className={classes.column}
                aria-current={key === current.column_key || undefined}
                onClick={() => onPick(column)}
              >
                <span className={classes.dot} style={{ background: color || '#888888' }} />
                <span className={classes.names}>
                  <span dir="auto">{label}</span>
                  <span className={classes.key}>
                    {other && other !== label && (
                      <>
                        <bdi>{other}</bdi> ·{' '}
                      </>
                    )}
                    <Ltr>{key}</Ltr>
                  </span>
                </span>
              </UnstyledButton>
            );
          })}
      </div>
    </section>
  );
}
