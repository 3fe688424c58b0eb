import { Avatar, Card, Text, Title } from '@mantine/core';
import IconArrowDownLeft from '@tabler/icons-react/icons/IconArrowDownLeft';
import IconArrowUpRight from '@tabler/icons-react/icons/IconArrowUpRight';
import { useId } from 'react';
import { Link } from 'react-router';
import type { CfoDashboard } from '../../api/books/reports';
import { useTranslation } from '../../frame/useTranslation';
import { MoneyText } from '../MoneyText';
import { latenessColor } from './aging';
import classes from './OverdueList.module.css';
import { overdueDocument } from './overdueDocument';

interface OverdueListProps {
  title: string;
  kind: 'ar' | 'ap';
  items: CfoDashboard['top_overdue'][OverdueListProps['kind']];
  /** The page whose translations are used. */
  page: 'dashboard' | 'analytics';
}

/** The most overdue documents, with links to them. */
export function OverdueList({ title, kind, items, page }: OverdueListProps) {
  const { t } = useTranslation();
  const titleId = useId();
  const Icon = kind === 'ar' ? IconArrowDownLeft : IconArrowUpRight;
  return (
    <Card component="section" aria-labelledby={titleId} padding="md">
      <div className={classes.head}>
        <Icon size={18} color={`var(--mantine-color-${kind === 'ar' ? 'blue' : 'green'}-text)`} aria-hidden />
        <Title order={2} size="h3" id={titleId}>
          {title}
        </Title>
      </div>
      {items.length === 0 ? (
        <Text c="dimmed" ta="center" py="lg">
          {t(`${page}.overdue.noItems`)}
        </Text>
      ) : (
        <table className={classes.table} aria-labelledby={titleId}>
          <thead>
            <tr>
              <th>{t('common.field.party')}</th>
              <th>{t('common.field.document')}</th>
              <th>{t('common.field.days')}</th>
              <th>{t('common.field.amountDue')}</th>
            </tr>
          </thead>
          <tbody>
            {items.map((item, index) => {
              const color = latenessColor(item.days_overdue);
              const document = overdueDocument(item);
              return (
                // biome-ignore lint/suspicious/noArrayIndexKey: debts without a document have no name
                <tr key={index}>
                  <td>
                    <Link to={`/parties/${item.party_id}`} className={classes.party}>
                      <Avatar size={26} color={color} aria-hidden>
                        {[...item.party_name].slice(0, 2).join('').toUpperCase()}
                      </Avatar>
                      <bdi>{item.party_name}</bdi>
                    </Link>
                  </td>
                  <td>
                    <Link to={document.path} className={classes.document}>
                      <bdi dir="ltr">{document.label}</bdi>
                    </Link>
                  </td>
                  <td data-late={color} data-name={t('common.field.days')}>
                    {item.days_overdue}
                  </td>
                  <td>
                    <MoneyText value={item.amount_due} />
                  </td>
                </tr>
              );
            })}
          </tbody>
        </table>
      )}
    </Card>
  );
}
