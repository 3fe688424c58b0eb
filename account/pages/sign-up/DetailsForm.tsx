import { Button, Group, Paper, PasswordInput, Stack, Text, TextInput } from '@mantine/core';
import type { ChangeEvent, FormEvent } from 'react';
import type { SignupProduct } from '../../api/signUp';
import { useTexts } from '../../frame/i18n';
import type { SignupFields } from './signupFields';

interface DetailsFormProps {
  product: SignupProduct | null;
  fields: SignupFields;
  submitting: boolean;
  onChange(fields: SignupFields): void;
  onChangeProduct(): void;
  onSubmit(): void;
}

export function DetailsForm(props: DetailsFormProps) {
  const { product, fields, submitting, onChange, onChangeProduct, onSubmit } = props;
  const t = useTexts();

  const field = (name: keyof SignupFields, autoComplete: string) => ({
    name,
    autoComplete,
    required: true,
    value: fields[name],
    onChange: (event: ChangeEvent<HTMLInputElement>) =>
      onChange({ ...fields, [name]: event.currentTarget.value }),
  });

  function submit(event: FormEvent) {
    event.preventDefault();
    onSubmit();
  }

  return (
    <form onSubmit={submit}>
      <Stack>
        <Paper p="sm" radius="md">
          {product ? (
            <Group justify="space-between">
              <Text size="sm" fw={600}>
                {t('signup.productLabel', { product: t(`signup.${product}Title`) })}
              </Text>
              <Button size="xs" onClick={onChangeProduct}>
                {t('common.change')}
              </Button>
            </Group>
          ) : (
            <>
              <Text size="sm" fw={600}>
                {t('signup.accountOnlyCardTitle')}
              </Text>
              <Text size="sm" c="dimmed">
                {t('signup.accountOnlyCardBody')}
              </Text>
            </>
          )}
        </Paper>
        <TextInput {...field('email', 'username')} type="email" label={t('common.email')} autoFocus />
        <TextInput
          {...field('business_name', 'organization')}
          label={t('signup.companyName')}
          description={t(product ? 'signup.companyRequiredHint' : 'signup.companyOptionalHint')}
          required={product !== null}
        />
        <TextInput
          {...field('full_name', 'name')}
          label={t('signup.fullName')}
          description={t('signup.fullNameHint')}
        />
        <TextInput
          {...field('phone', 'tel')}
          type="tel"
          label={t('signup.phone')}
          placeholder={t('login.personalPhonePlaceholder')}
        />
        <PasswordInput
          {...field('password', 'new-password')}
          label={t('common.password')}
          description={t('signup.passwordHint')}
          minLength={8}
        />
        <PasswordInput {...field('confirmation', 'new-password')} label={t('signup.confirmPassword')} />
        <Button type="submit" variant="filled" fullWidth loading={submitting}>
          {t('signup.signUp')}
        </Button>
      </Stack>
    </form>
  );
}
