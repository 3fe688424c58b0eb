import type { Invoice } from '../../../api/sales/invoices';
import { useTranslation } from '../../../frame/useTranslation';
import { maxDecimals } from '../../../shared/figures/decimals';
import { MoneyText } from '../../../shared/MoneyText';
import classes from './InvoiceTotals.module.css';

/** The totals, from the net amount to the amount due. */
export function InvoiceTotals({ invoice }: { invoice: Invoice }) {
  const { t } = useTranslation();
  const { net_total, tax_total, grand_total, amount_due } = invoice;
  const decimals = maxDecimals([net_total, tax_total, grand_total, amount_due], (amount) => amount);
  const sum = (value: string) => <MoneyText value={value} suffix="BDT" decimals={decimals} />;
  return (
    <dl className={classes.totals}>
      <div>
        <dt>{t('ar.invoiceDetail.summary.net')}</dt>
        <dd>{sum(net_total)}</dd>
      </div>
      <div>
        <dt>{t('ar.tax')}</dt>
        <dd>{sum(tax_total)}</dd>
      </div>
      <div data-answer>
        <dt>{t('common.field.total')}</dt>
        <dd>{sum(grand_total)}</dd>
      </div>
      <div data-strong data-due={Number(amount_due) > 0 || undefined}>
        <dt>{t('ar.due')}</dt>
        <dd>{sum(amount_due)}</dd>
      </div>
    </dl>
  );
}
