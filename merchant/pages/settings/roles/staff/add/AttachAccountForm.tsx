import { Alert, Loader, Select, Text, TextInput, UnstyledButton } from '@mantine/core';
import { useDebouncedValue } from '@mantine/hooks';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../../../common/office/calls/useChange';
import { FormFrame } from '../../../../../../common/office/form/FormFrame';
import { type AccountSearchResult, staffChanges, staffQueries } from '../../../../../api/staff/staff';
import type { StaffFormProps } from '../useStaffMessages';
import classes from './AddStaff.module.css';

const TYPING_PAUSE = 350;

/** Adds a person who already has an account, possibly with another company. */
export function AttachAccountForm({
  roles,
  messages,
  onClose,
  isShown,
}: StaffFormProps & { isShown: boolean }) {
  const { t } = useTranslation();
  const [search, setSearch] = useState('');
  const [picked, setPicked] = useState<AccountSearchResult | null>(null);
  const [role, setRole] = useState('user');
  const text = search.trim();
  const [debouncedText] = useDebouncedValue(text, TYPING_PAUSE);
  const query = staffQueries.accounts(debouncedText);
  const found = useQuery({ ...query, enabled: isShown && debouncedText.length >= 2 });
  const attach = useChange(staffChanges.createDirect, {
    isForm: true,
    onDone() {
      messages.tell({ error: null, success: t('hrm.existingAttachOk') });
      onClose();
    },
    onFailure: () => messages.tell({ success: null }),
  });

  function submit() {
    if (!picked) return;
    const { account_id, email, full_name } = picked;
    attach.press({ account_id, email, full_name: (full_name || email).trim(), role, send_invite: false });
  }

  return (
    <FormFrame
      form={{ ...attach, submit }}
      cancel={onClose}
      cancelText={t('common.back')}
      isIncomplete={!picked?.email}
      saveText={t('hrm.existingAttach')}
    >
      <Text size="sm">{t('hrm.existingHint')}</Text>
      <TextInput
        label={t('hrm.existingSearch')}
        placeholder={t('hrm.existingSearchPlaceholder')}
        dir="auto"
        rightSection={found.isFetching && <Loader size={16} />}
        value={search}
        onChange={({ currentTarget }) => {
          setSearch(currentTarget.value);
          setPicked(null);
        }}
      />
      {/* Hides results for the previous text. */}
      {text.length >= 2 && text === debouncedText && !found.isFetching && (
        <Found query={found} picked={picked} onPick={setPicked} />
      )}
      {picked && <Alert color="teal">{t('hrm.existingPicked', { name: picked.email })}</Alert>}
      <Select
        label={t('hrm.role')}
        data={roles}
        allowDeselect={false}
        value={role}
        onChange={(value) => setRole(value ?? 'user')}
      />
    </FormFrame>
  );
}

interface FoundProps {
  query: { isError: boolean; data: { results: readonly AccountSearchResult[] } | undefined };
  picked: AccountSearchResult | null;
  onPick(account: AccountSearchResult): void;
}

function Found({ query: { isError, data }, picked, onPick }: FoundProps) {
  const { t } = useTranslation();
  if (isError) {
    return (
      <Text size="sm" c="red" role="alert">
        {t('hrm.existingUnavailable')}
      </Text>
    );
  }
  if (!data) return null;
  if (data.results.length === 0) return <Text size="sm">{t('hrm.existingNoResults')}</Text>;
  return (
    <div className={classes.found}>
      {data.results.map((account) => {
        const { account_id, full_name, email, phone } = account;
        return (
          <UnstyledButton
            key={account_id}
            className={classes.account}
            aria-pressed={account_id === picked?.account_id}
            onClick={() => onPick(account)}
          >
            <b>
              <bdi>{full_name || email}</bdi>
            </b>
            <span>
              <bdi>{[email, phone].filter(Boolean).join(' · ')}</bdi>
            </span>
          </UnstyledButton>
        );
      })}
    </div>
  );
}
