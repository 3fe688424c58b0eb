import { Button, Card } from '@mantine/core';
import IconArrowRight from '@tabler/icons-react/icons/IconArrowRight';
import type { CSSProperties } from 'react';
import { Link } from 'react-router';
import { useTranslation } from '../../frame/useTranslation';
import { MoneyText } from '../MoneyText';
import classes from './AgingCard.module.css';
import { agingBuckets } from './aging';

interface AgingCardProps {
  title: string;
  total: string;
  bucketTotals: Record<string, string> | undefined;
  /** The page that lists the documents. */
  to: string;
  /** The page whose translations are used. */
  page: 'dashboard' | 'analytics';
}

/** The total due, divided by days overdue. */
export function AgingCard({ title, total, bucketTotals, to, page }: AgingCardProps) {
  const { t } = useTranslation();
  const buckets = agingBuckets(bucketTotals);
  const segments = buckets.filter(({ share }) => share !== 0);
  return (
    <Card component="section" aria-label={title} padding="md">
      <div className={classes.head}>
        <div>
          <div className={classes.title}>{title}</div>
          <div className={classes.total}>
            <MoneyText value={total} suffix="BDT" />
          </div>
        </div>
        <Button
          component={Link}
          to={to}
          variant="subtle"
          size="compact-sm"
          rightSection={<IconArrowRight size={16} stroke={1.6} className="erp-arrow" />}
        >
          {t('common.actions.viewAll')}
        </Button>
      </div>
      {segments.length > 0 && (
        <div className={classes.bar} aria-hidden>
          {segments.map(({ name, color, share }) => (
            <span
              key={name}
              style={{ width: `${share}%`, background: `var(--mantine-color-${color}-filled)` }}
            />
          ))}
        </div>
      )}
      {buckets.length === 0 ? (
        <div className={classes.title}>{t(`${page}.agingNoBuckets`)}</div>
      ) : (
        <dl className={classes.legend} style={{ '--buckets': Math.min(4, buckets.length) } as CSSProperties}>
          {buckets.map(({ name, amount, color }) => (
            <div key={name} style={{ background: `var(--mantine-color-${color}-light)` }}>
              <dt>
                <bdi dir="ltr">{name}</bdi>
              </dt>
              <dd>
                <MoneyText value={amount} />
              </dd>
            </div>
          ))}
        </dl>
      )}
    </Card>
  );
}
