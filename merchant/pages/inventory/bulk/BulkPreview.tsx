import { Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { useInfiniteScroll } from '../../../../common/loading/useInfiniteScroll';
import type { BulkCountResult, BulkTransferResult } from '../../../api/stock/bulkStock';
import { ExactFigure } from '../../../shared/catalogue/ExactFigure';
import classes from './bulk.module.css';

/** Result of a dry run. Long lists are rendered in steps while scrolling. */
export function BulkPreview({ answer }: { answer: BulkCountResult | BulkTransferResult }) {
  const { t } = useTranslation();
  const lines = 'changes' in answer ? answer.changes : answer.moved;
  const { shown, end } = useInfiniteScroll(lines.length);
  return (
    <section>
      <Text fw={600} size="sm" mb={6} role="status">
        {t('inventory.bulk.previewTitle')}
      </Text>
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: without it a table that scrolls can't be scrolled by keyboard */}
      <div className={classes.preview} tabIndex={0}>
        <table>
          <thead>
            <tr>
              <th>{t('inventory.sku')}</th>
              {'changes' in answer ? (
                <>
                  <th>{t('inventory.bulk.before')}</th>
                  <th>{t('inventory.bulk.counted')}</th>
                  <th>{t('inventory.bulk.difference')}</th>
                </>
              ) : (
                <>
                  <th>{t('inventory.bulk.qty')}</th>
                  <th>{t('inventory.bulk.unitCost')}</th>
                </>
              )}
            </tr>
          </thead>
          <tbody>
            {'changes' in answer
              ? answer.changes.slice(0, shown).map((line) => <Change key={line.row} {...line} />)
              : answer.moved.slice(0, shown).map(({ row, sku, qty, unit_cost }) => (
                  <tr key={row}>
                    <td>
                      <bdi dir="ltr">{sku}</bdi>
                    </td>
                    <td>
                      <ExactFigure value={qty} strong />
                    </td>
                    <td>
                      <ExactFigure value={unit_cost} />
                    </td>
                  </tr>
                ))}
          </tbody>
        </table>
        {end && <div key={shown} ref={end} />}
      </div>
    </section>
  );
}

function Change({ sku, before, counted, difference, changed }: BulkCountResult['changes'][number]) {
  const { t } = useTranslation();
  return (
    <tr data-unchanged={!changed || undefined}>
      <td>
        <bdi dir="ltr">{sku}</bdi>
      </td>
      <td>
        <ExactFigure value={before} strong={changed} />
      </td>
      <td>
        <ExactFigure value={counted} strong={changed} />
      </td>
      <td>
        {changed ? (
          <ExactFigure value={difference} strong tone={Number(difference) > 0 ? 'more' : 'less'} />
        ) : (
          t('inventory.bulk.unchanged')
        )}
      </td>
    </tr>
  );
}
