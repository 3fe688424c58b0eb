import { PageCard } from '../../../../common/office/PageCard';
import { accountLabel, preferredName } from '../../../api/books/chart';
import { useTranslation } from '../../../frame/useTranslation';
import { StatusBadge } from '../../../shared/StatusBadge';
import classes from './BalancePreview.module.css';
import { type BalanceSide, balanceOf } from './balanceOf';
import type { EntryFormState } from './useEntryForm';

/** Preview of the entry's postings as a T-account with debit and credit. */
export function BalancePreview({ form }: { form: EntryFormState }) {
  const { t } = useTranslation();
  const { accounts, category, item } = form;
  const { debit, credit } = balanceOf(form.values, form, {
    account(id) {
      const account = accounts.data?.find((one) => one.id === id);
      return account ? accountLabel(account) : t('entries.create.moneyAccountTbd');
    },
    category: category ? preferredName(category) : t('entries.create.categoryTbd'),
    item: item?.name ?? '',
  });
  const isBalanced = debit.total === credit.total;
  return (
    <PageCard
      title={t('entries.create.balanceSummary')}
      end={
        <StatusBadge
          status={isBalanced ? 'success' : 'error'}
          label={t(isBalanced ? 'entries.create.balanced' : 'entries.create.unbalanced')}
        />
      }
    >
      <div className={classes.account}>
        <Side label={t('common.field.debit')} side={debit} />
        <Side label={t('common.field.credit')} side={credit} />
      </div>
    </PageCard>
  );
}

function Side({ label, side }: { label: string; side: BalanceSide }) {
  const [whole, fraction] = side.total.split('.');
  return (
    <div>
      <p className={classes.total}>
        {label} —{' '}
        <bdi>
          <b>{whole}</b>.{fraction}
        </bdi>
      </p>
      {side.names.map((name) => (
        <p key={name} className={classes.line}>
          <bdi>{name}</bdi>
        </p>
      ))}
    </div>
  );
}
