import { Button, type ButtonProps, Group, Stack, Text, TextInput, type TextInputProps } from '@mantine/core';
import { useTranslation } from 'react-i18next';

interface LinkPaymentFieldsProps {
  /** The number of payments without an order. */
  count: number;
  input: TextInputProps;
  button: ButtonProps & { type?: 'submit' };
}

/** Links a payment that was received without an order. */
export function LinkPaymentFields({ count, input, button }: LinkPaymentFieldsProps) {
  const { t } = useTranslation();
  return (
    <Stack gap="xs">
      <div>
        <Text size="sm" fw={600}>
          {t('payments.linkOrphan')}
        </Text>
        <Text size="sm" c="dimmed">
          {t('payments.linkOrphanHint', { count })}
        </Text>
      </div>
      <Group gap="xs" align="flex-end" wrap="nowrap">
        <TextInput
          flex={1}
          label={t('payments.orphanPayment')}
          placeholder={t('payments.selectOrphan')}
          inputMode="numeric"
          {...input}
        />
        <Button variant="light" color="teal" {...button}>
          {t('payments.link')}
        </Button>
      </Group>
    </Stack>
  );
}
