import { Alert, Button, Group, Loader, SegmentedControl, SimpleGrid, Stack, Text } from '@mantine/core';
import { Link } from 'react-router';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { PageCard } from '../../../../common/office/PageCard';
import { accountLabel } from '../../../api/books/chart';
import { useTranslation } from '../../../frame/useTranslation';
import { AccountSelect } from '../../../shared/pickers/AccountSelect';
import classes from './EntryForm.module.css';
import type { EntryFormState } from './useEntryForm';

/** Up to this number, all accounts are shown as buttons. */
const SHOWN_AT_ONCE = 4;

/** Where the money comes from or goes to. */
export function MoneyCard({ form }: { form: EntryFormState }) {
  const { t } = useTranslation();
  return (
    <PageCard title={t('entries.create.moneyAccount')}>
      <Stack gap="xs">{form.accounts.data ? <Accounts form={form} /> : <NotThere form={form} />}</Stack>
    </PageCard>
  );
}

function NotThere({ form: { accounts } }: { form: EntryFormState }) {
  const { t } = useTranslation();
  if (accounts.isError) {
    return (
      <FailureAlert
        title={t('entries.create.accountsError')}
        error={accounts.error}
        onRetry={() => accounts.refetch()}
      />
    );
  }
  return (
    <Group gap="xs" role="status">
      <Loader size="xs" />
      {t('common.loading')}
    </Group>
  );
}

function Accounts({ form }: { form: EntryFormState }) {
  const { t } = useTranslation();
  const { values, kept, moneyAccounts, set, errorOf } = form;
  if (kept.length > 0)
    return <Alert color="brand">{t('entries.create.multiSplitKept', { count: kept.length })}</Alert>;
  if (moneyAccounts.length === 0) {
    return (
      <>
        <Alert color="yellow">
          {t('entries.create.noCashBankAccounts')}
          <Button component={Link} to="/categories" display="block" w="fit-content" mt="sm">
            {t('coa.categories.title')}
          </Button>
        </Alert>
        <FieldError text={errorOf('account_id')} />
      </>
    );
  }
  const picker = {
    money: true,
    required: true,
    placeholder: t('entries.create.cashBankPlaceholder'),
    nothingFoundMessage: t('entries.create.nothingFoundAccounts'),
  };
  if (values.etype === 'transfer') {
    return (
      <>
        <SimpleGrid cols={{ base: 1, xs: 2 }} spacing="sm">
          <AccountSelect
            {...picker}
            label={t('entries.create.transferFrom')}
            data-field="account_id"
            value={values.account_id}
            onChange={(account_id) => set({ account_id })}
            error={errorOf('account_id')}
          />
          <AccountSelect
            {...picker}
            label={t('entries.create.transferTo')}
            data-field="account_to_id"
            value={values.account_to_id}
            onChange={(account_to_id) => set({ account_to_id })}
            error={errorOf('account_to_id')}
          />
        </SimpleGrid>
        <Text size="xs" c="dimmed">
          {t('entries.create.transferHint')}
        </Text>
      </>
    );
  }
  // An edited entry may be on an account that is no longer in use.
  const isOffered = values.account_id === null || moneyAccounts.some(({ id }) => id === values.account_id);
  return (
    <>
      {moneyAccounts.length <= SHOWN_AT_ONCE && isOffered ? (
        <SegmentedControl
          fullWidth
          aria-label={t('entries.create.moneyAccount')}
          className={`${classes.choices} ${classes.accounts}`}
          data={moneyAccounts.map((account) => ({
            value: String(account.id),
            label: <span dir="auto">{accountLabel(account)}</span>,
          }))}
          value={String(values.account_id ?? '')}
          onChange={(id) => set({ account_id: Number(id) })}
        />
      ) : (
        <AccountSelect
          {...picker}
          aria-label={t('entries.create.moneyAccount')}
          data-field="account_id"
          value={values.account_id}
          onChange={(account_id) => set({ account_id })}
        />
      )}
      <FieldError text={errorOf('account_id')} />
      <Text size="xs" c="dimmed">
        {t('entries.create.cashBankHint')}
      </Text>
    </>
  );
}

const FieldError = ({ text }: { text: string | undefined }) =>
  text && (
    <Text size="sm" c="var(--mantine-color-error)" role="alert">
      {text}
    </Text>
  );
