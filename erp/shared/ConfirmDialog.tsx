import { Button, Group, type MantineColor, Modal, Stack, Text } from '@mantine/core';
import type { ReactNode } from 'react';
import { FailureAlert } from '../../common/failures/FailureAlert';
import type { PressableChange } from '../../common/office/calls/useChange';
import { useTranslation } from '../frame/useTranslation';

interface ConfirmDialogProps<Input> {
  title: string;
  /** The text of the confirm button. */
  confirm: string;
  change: PressableChange<Input>;
  input: Input;
  /** Red for destructive actions. */
  color?: MantineColor;
  opened?: boolean;
  onClose(): void;
  children: ReactNode;
}

/** Asks for confirmation, and stays open until the action has succeeded. */
export function ConfirmDialog<Input>({
  title,
  confirm,
  change,
  input,
  color = 'red',
  opened = true,
  onClose,
  children,
}: ConfirmDialogProps<Input>) {
  const { t } = useTranslation();
  return (
    <Modal opened={opened} title={title} onClose={onClose} size={440}>
      <Stack>
        <Text component="div" size="sm">
          {children}
        </Text>
        <FailureAlert error={change.error} />
        <Group justify="end">
          {/* Has the initial focus, so that a hasty Enter doesn't confirm. */}
          <Button data-autofocus onClick={onClose}>
            {t('common.actions.cancel')}
          </Button>
          <Button
            variant="filled"
            color={color}
            loading={change.isPending}
            onClick={() => change.press(input)}
          >
            {confirm}
          </Button>
        </Group>
      </Stack>
    </Modal>
  );
}
