import { Button, Group, Modal, SimpleGrid, Stack, Text, TextInput } from '@mantine/core';
import { type FormEvent, useRef, useState } from 'react';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { NumberField } from '../../../common/office/NumberField';
import { readDay } from '../../api/readDay';
import type { RegisterAsset } from '../../api/treasury/assets';
import { useTranslation } from '../../frame/useTranslation';
import { isValidAmount, normalizeAmount } from '../amounts';
import { DateField } from '../DateField';

interface RegisterAssetModalProps {
  opened: boolean;
  /** Cancels, so that nothing is posted. */
  onClose(): void;
  /** Posts it as a plain expense. */
  onSkip(): void;
  onConfirm(asset: RegisterAsset): void;
  defaultName?: string | undefined;
  /** For example 2025-03-01. */
  defaultStartOn?: string | undefined;
  /** The cost as formatted text. */
  defaultCostHint?: string | undefined;
  loading?: boolean;
  /** The error of posting, if the dialog stays open during the request. */
  error?: unknown;
}

/** Asks before posting an expense of an asset category: register a fixed asset, or keep it as an expense? */
export function RegisterAssetModal({ opened, onClose, ...form }: RegisterAssetModalProps) {
  const { t } = useTranslation();
  return (
    <Modal opened={opened} onClose={onClose} title={t('common.asset.registerTitle')} size={520}>
      <AssetForm key={`${form.defaultName} ${form.defaultStartOn}`} {...form} />
    </Modal>
  );
}

function AssetForm({
  onSkip,
  onConfirm,
  defaultName = '',
  defaultStartOn = '',
  defaultCostHint,
  loading = false,
  error,
}: Omit<RegisterAssetModalProps, 'opened' | 'onClose'>) {
  const { t } = useTranslation();
  const form = useRef<HTMLFormElement>(null);
  const [isTried, setIsTried] = useState(false);
  const [name, setName] = useState(defaultName);
  const [life, setLife] = useState('36');
  const [salvage, setSalvage] = useState('0');
  const [startOn, setStartOn] = useState(defaultStartOn);

  const errors = {
    name: !name.trim() && t('common.validation.nameRequired'),
    life: !/^0*[1-9]\d*$/.test(life) && t('common.validation.atLeastOneMonth'),
    salvage: salvage !== '' && !isValidAmount(salvage) && t('common.validation.invalidAmount'),
    startOn: !readDay(startOn) && t('common.validation.startDateRequired'),
  };
  const shownErrors: Partial<typeof errors> = isTried ? errors : {};

  function confirm(event: FormEvent) {
    event.preventDefault();
    setIsTried(true);
    if (Object.values(errors).some(Boolean)) {
      requestAnimationFrame(() => form.current?.querySelector<HTMLElement>('[aria-invalid="true"]')?.focus());
      return;
    }
    if (loading) return;
    onConfirm({
      name: name.trim(),
      life_months: Number(life),
      salvage: normalizeAmount(salvage || '0'),
      start_on: startOn,
    });
  }

  return (
    <form ref={form} noValidate onSubmit={confirm}>
      <Stack gap="md">
        {/* Takes the initial focus, so that text typed blindly doesn't become the asset's name. */}
        <div data-autofocus tabIndex={-1} style={{ outline: 'none' }}>
          <Text>{t('common.asset.registerDescription')}</Text>
          {defaultCostHint && (
            <Text c="dimmed" mt={4}>
              {t('common.asset.amountHint')}: <bdi>{defaultCostHint}</bdi>
            </Text>
          )}
        </div>
        <TextInput
          required
          label={t('common.asset.name')}
          value={name}
          onChange={(event) => setName(event.currentTarget.value)}
          error={shownErrors.name}
        />
        <SimpleGrid cols={{ base: 1, xs: 3 }} spacing="sm">
          <NumberField
            decimals={0}
            required
            label={t('common.asset.usefulLifeMonths')}
            value={life}
            onChange={setLife}
            error={shownErrors.life}
          />
          <NumberField
            label={t('common.asset.salvageValue')}
            value={salvage}
            onChange={setSalvage}
            error={shownErrors.salvage}
          />
          <DateField
            required
            label={t('common.asset.startDate')}
            value={startOn}
            onChange={(day) => setStartOn(day)}
            error={shownErrors.startOn}
          />
        </SimpleGrid>
        <FailureAlert error={error} />
        <Group justify="flex-end" gap="sm">
          <Button disabled={loading} onClick={onSkip}>
            {t('common.asset.skipAsExpense')}
          </Button>
          <Button type="submit" variant="filled" loading={loading}>
            {t('common.asset.registerYes')}
          </Button>
        </Group>
      </Stack>
    </form>
  );
}
