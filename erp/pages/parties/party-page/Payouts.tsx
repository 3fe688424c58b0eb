import { Alert, SimpleGrid, Text, TextInput } from '@mantine/core';
import IconAlertTriangle from '@tabler/icons-react/icons/IconAlertTriangle';
import { useQuery } from '@tanstack/react-query';
import { SearchSelect } from '../../../../common/office/choices/SearchSelect';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { getChoices } from '../../../../common/office/form/getChoices';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { PageCard } from '../../../../common/office/PageCard';
import { showSuccessToast } from '../../../../common/office/toasts';
import { type Party, partyChanges } from '../../../api/parties';
import { taxQueries } from '../../../api/treasury/tax';
import { useTranslation } from '../../../frame/useTranslation';
import { orNull } from '../shared/partyForm';

const WALLETS = ['bkash_number', 'nagad_number', 'rocket_number'] as const;
const WALLET_LABELS = {
  bkash_number: 'party.detail.bkashNumberLabel',
  nagad_number: 'party.detail.nagadNumberLabel',
  rocket_number: 'party.detail.rocketNumberLabel',
} as const;

/** The party's wallet numbers for payouts, and its withholding tax code. */
export function Payouts({ party }: { party: Party }) {
  const { t } = useTranslation();
  const codes = getChoices(useQuery(taxQueries.codes()));
  const record = {
    bkash_number: party.bkash_number ?? '',
    nagad_number: party.nagad_number ?? '',
    rocket_number: party.rocket_number ?? '',
    wht_tax_code: party.wht_tax_code ?? '',
  };
  const fieldsOf = (values: typeof record) =>
    Object.fromEntries(Object.entries(values).map(([name, text]) => [name, orNull(text)]));
  const form = useRecordForm({
    record,
    change: partyChanges.updateParty,
    input: (_, values) => ({ id: party.id, opened: fieldsOf(record), edited: fieldsOf(values) }),
    onSaved: () => showSuccessToast(t('party.detail.notificationPayoutSaved')),
  });
  const { bkash_number, nagad_number } = form.values;
  const hasNoNumber = !party.phone && !bkash_number.trim() && !nagad_number.trim();
  const wht = form.field('wht_tax_code');
  const offeredCodes = codes.all
    .filter(({ tax_type }) => tax_type === 'withholding')
    .map(({ code, name, rate }) => ({
      value: code,
      label: `${code} — ${name} (${(Number(rate) * 100).toFixed(2)}%)`,
    }));
  const isOffered = offeredCodes.some(({ value }) => value === wht.value);
  return (
    <PageCard title={t('party.detail.payoutTitle')}>
      <Text c="dimmed" mb="sm">
        {t('party.detail.payoutDescription')}
      </Text>
      <FormFrame
        form={form}
        isQuiet
        isIncomplete={!party.active}
        saveText={t('party.detail.savePayoutButton')}
      >
        <SimpleGrid cols={{ base: 1, sm: 3 }}>
          {WALLETS.map((name) => (
            <TextInput
              key={name}
              type="tel"
              placeholder="01XXXXXXXXX"
              disabled={!party.active}
              label={t(WALLET_LABELS[name])}
              {...form.field(name)}
            />
          ))}
        </SimpleGrid>
        <SearchSelect
          clearable
          maw={520}
          disabled={!party.active}
          label={t('party.detail.whtTaxCodeLabel')}
          description={t('party.detail.whtTaxCodeDescription')}
          data={offeredCodes}
          // Also shows a saved code that the company doesn't have, as it is kept.
          chosen={wht.value && !isOffered ? { value: wht.value, label: wht.value } : null}
          {...wht}
          {...codes.field}
          error={wht.error ?? codes.field.error}
        />
        {hasNoNumber && (
          <Alert color="orange" icon={<IconAlertTriangle size={20} stroke={1.6} />}>
            {t('party.detail.payoutWarning')}
          </Alert>
        )}
      </FormFrame>
    </PageCard>
  );
}
