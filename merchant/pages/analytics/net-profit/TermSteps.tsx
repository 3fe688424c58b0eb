import type { CSSProperties } from 'react';
import { useTranslation } from 'react-i18next';
import { NET_PROFIT_TERMS, type NetProfitReport } from '../../../api/figures/analytics';
import { Figure } from '../../../shared/analytics/Figure';
import classes from './TermSteps.module.css';

/** Waterfall table of the sale, each cost and the net profit. */
export function TermSteps({ totals }: Pick<NetProfitReport, 'totals'>) {
  const { t } = useTranslation();
  const sale = Number(totals.sale);
  let remaining = sale;
  return (
    <table className={classes.steps}>
      <thead>
        <tr>
          <th>{t('netProfit.term')}</th>
          <th>{t('netProfit.amount')}</th>
        </tr>
      </thead>
      <tbody>
        {NET_PROFIT_TERMS.map((term) => {
          const amount = Number(totals[term]);
          const isCost = term !== 'sale' && term !== 'net_profit';
          if (isCost) remaining -= amount || 0;
          return (
            <tr
              key={term}
              data-kind={isCost ? 'cost' : amount < 0 ? 'loss' : term}
              style={bar(isCost ? remaining : 0, amount, sale)}
            >
              <th scope="row">{t(`netProfit.terms.${term}`)}</th>
              <td>
                <Figure value={totals[term]} strong={term === 'net_profit'} />
              </td>
            </tr>
          );
        })}
      </tbody>
    </table>
  );
}

/** Where the bar behind a row starts and how long it is, in percent of the sale. */
function bar(start: number, length: number, sale: number) {
  const share = (amount: number) => `${sale > 0 ? Math.min(100, Math.max(0, (amount / sale) * 100)) : 0}%`;
  return { '--start': share(start), '--length': share(Math.abs(length)) } as CSSProperties;
}
