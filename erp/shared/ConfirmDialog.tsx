import { Button, Group, type MantineColor, Modal, Stack, Text } from '@mantine/core';
import type { ReactNode } from 'react';
import { FailureAlert } from '../../common/failures/FailureAlert';
import type { PressableChange } from '../../common/office/calls/useChange';
import { useTranslation } from '../frame/useTranslation';

interface ConfirmDialogProps<Input> {
  title: string;
  /** On the button that does it. */
  confirm: string;
  change: PressableChange<Input>;
  input: Input;
  /** Red for what takes something away. */
  color?: MantineColor;
  opened?: boolean;
  onClose(): void;
  children: ReactNode;
}

/** Asks before something is done, and stays open while it has not worked out. */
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
          {/* A hasty return key must not do it. */}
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
