import { ActionIcon, Group } from '@mantine/core';
import IconTrash from '@tabler/icons-react/icons/IconTrash';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import type { PressableChange } from '../../../../common/office/calls/useChange';

interface RuleLineProps {
  id: number;
  remove: PressableChange<number>;
  children: ReactNode;
  /** Extra buttons before the delete button. */
  buttons?: ReactNode;
}

/** A shift or a holiday. */
export function RuleLine({ id, remove, children, buttons }: RuleLineProps) {
  const { t } = useTranslation();
  return (
    <Group role="listitem" gap="xs" justify="space-between" wrap="nowrap" mih={36}>
      <div>{children}</div>
      <Group gap={4} wrap="nowrap">
        {buttons}
        <ActionIcon
          variant="subtle"
          color="red"
          title={t('common.delete')}
          aria-label={t('common.delete')}
          disabled={remove.isPending && remove.shown !== id}
          loading={remove.shown === id}
          onClick={() => remove.press(id)}
        >
          <IconTrash size={16} stroke={1.6} />
        </ActionIcon>
      </Group>
    </Group>
  );
}
