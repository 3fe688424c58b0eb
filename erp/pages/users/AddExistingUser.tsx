import {
  Alert,
  Avatar,
  Badge,
  Button,
  Group,
  Modal,
  Stack,
  Text,
  TextInput,
  UnstyledButton,
} from '@mantine/core';
import { useDebouncedValue } from '@mantine/hooks';
import IconCheck from '@tabler/icons-react/icons/IconCheck';
import { useQuery } from '@tanstack/react-query';
import { type FormEvent, useState } from 'react';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { Loaded } from '../../../common/office/calls/Loaded';
import { useChange } from '../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../common/office/toasts';
import { useScreenUpTo } from '../../../common/office/useScreenUpTo';
import {
  isAccountResult,
  type UserSearchResult,
  userChanges,
  userQueries,
  userRowKey,
} from '../../api/administration/users';
import { useTranslation } from '../../frame/useTranslation';
import classes from './AddExistingUser.module.css';
import { RoleSelect } from './shared/RoleSelect';
import { shownName } from './userFacts';

/** Adds a user to the company who already has a login, here or on the platform. */
export function AddExistingUser({ onClose }: { onClose(): void }) {
  const { t } = useTranslation();
  const isPhone = useScreenUpTo('phone');
  const [text, setText] = useState('');
  const [searched] = useDebouncedValue(text.trim(), 250);
  const found = useQuery(userQueries.search(searched));
  const [chosen, choose] = useState<UserSearchResult | null>(null);
  const [roleId, setRoleId] = useState<number | null>(null);
  const add = useChange(userChanges.assignRole, {
    onDone() {
      showSuccessToast(t('session.users.notification.addedToCompany'));
      onClose();
    },
  });

  function submit(event: FormEvent) {
    event.preventDefault();
    if (!chosen || roleId === null) return;
    if (!isAccountResult(chosen)) return add.press({ user_id: chosen.id, role_id: roleId });
    const { account_id, email, full_name, phone } = chosen;
    add.press({ account_id, ...(email !== null && { email }), full_name, phone, role_id: roleId });
  }

  return (
    <Modal
      opened
      onClose={onClose}
      title={t('session.users.addExistingModal.title')}
      size={520}
      fullScreen={isPhone}
    >
      <Stack component="form" onSubmit={submit}>
        <Text size="sm" c="dimmed">
          {t('session.users.addExistingModal.description')}
        </Text>
        <TextInput
          data-autofocus
          type="search"
          aria-label={t('session.users.addExistingModal.searchPlaceholder')}
          placeholder={t('session.users.addExistingModal.searchPlaceholder')}
          value={text}
          onChange={(event) => {
            setText(event.currentTarget.value);
            // The selected user may not be among the new results.
            choose(null);
          }}
        />
        {searched.length < 2 ? (
          <Text size="sm" c="dimmed">
            {t('session.users.addExistingModal.searchHint')}
          </Text>
        ) : (
          <Loaded query={found}>
            {(results) =>
              results.length === 0 ? (
                <Alert color="gray">{t('session.users.addExistingModal.noResults')}</Alert>
              ) : (
                <div className={classes.results}>
                  {results.map((result) => (
                    <Result
                      key={userRowKey(result)}
                      result={result}
                      isChosen={chosen !== null && userRowKey(chosen) === userRowKey(result)}
                      onChoose={() => {
                        choose(result);
                        setRoleId(null);
                      }}
                    />
                  ))}
                </div>
              )
            }
          </Loaded>
        )}
        {chosen && (
          <RoleSelect
            label={t('session.users.addExistingModal.roleLabel')}
            placeholder={t('session.users.addExistingModal.roleLabel')}
            value={roleId}
            onChange={setRoleId}
          />
        )}
        <FailureAlert error={add.error} />
        <Group justify="end">
          <Button onClick={onClose}>{t('common.actions.cancel')}</Button>
          <Button
            type="submit"
            variant="filled"
            disabled={!chosen || roleId === null}
            loading={add.isPending}
          >
            {t('session.users.addExistingModal.addButton')}
          </Button>
        </Group>
      </Stack>
    </Modal>
  );
}

interface ResultProps {
  result: UserSearchResult;
  isChosen: boolean;
  onChoose(): void;
}

function Result({ result, isChosen, onChoose }: ResultProps) {
  const isAccount = isAccountResult(result);
  return (
    <UnstyledButton className={classes.result} aria-pressed={isChosen} onClick={onChoose}>
      <Avatar size={32} color={isAccount ? 'green' : 'brand'}>
        {[...(result.full_name ?? '')][0]?.toUpperCase() ?? '?'}
      </Avatar>
      <span className={classes.names}>
        <Text span size="sm" fw={600}>
          <bdi>{shownName(result)}</bdi>
        </Text>
        <Text span size="xs" c="dimmed">
          <bdi>{result.email ?? '—'}</bdi>
        </Text>
      </span>
      {isAccount && <Badge color="green">Brimvale</Badge>}
      {isChosen && <IconCheck size={18} stroke={2} aria-hidden />}
    </UnstyledButton>
  );
}
