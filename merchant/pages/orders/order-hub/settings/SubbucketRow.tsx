import { ActionIcon, Badge, Button, Group, Text, TextInput } from '@mantine/core';
import IconGripVertical from '@tabler/icons-react/icons/IconGripVertical';
import { type FormEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useSortableItem } from '../../../../../common/office/table/Sortable';
import { incompleteSubbucketLabel } from '../../../../api/orders/orderLabels';
import type { IncompleteSubbucket } from '../../../../api/orders/orderWorkflows';

interface SubbucketRowProps {
  subbucket: IncompleteSubbucket;
  /** Code of the subbucket that is being renamed. */
  renaming: string | null;
  isSwitching: boolean;
  /** Error of the last change of its visibility. */
  failure: string | null;
  isReordering: boolean;
  canMoveUp: boolean;
  canMoveDown: boolean;
  onRename: (label: string, onSaved: () => void) => void;
  onSwitch: (active: boolean) => void;
  onMove: (step: 1 | -1) => void;
}

export function SubbucketRow({
  subbucket,
  renaming,
  isSwitching,
  isReordering,
  ...props
}: SubbucketRowProps) {
  const { t } = useTranslation();
  const { code, active, is_system } = subbucket;
  const { item, handle, isDragging } = useSortableItem(code);
  const stored = incompleteSubbucketLabel(subbucket, t);
  const [typed, setTyped] = useState<string>();
  const label = (typed ?? stored).trim();

  function save(event: FormEvent) {
    event.preventDefault();
    props.onRename(label, () => setTyped(undefined));
  }

  return (
    <Group
      {...item}
      style={{ ...item.style, opacity: isDragging ? 0.5 : undefined }}
      role="group"
      aria-label={stored}
      gap="xs"
      align="start"
      wrap="nowrap"
    >
      <ActionIcon
        {...handle}
        size={30}
        mt={28}
        style={{ cursor: 'grab', touchAction: 'none' }}
        aria-label={t('orders.dragToReorder')}
        // While dragging, Escape only cancels that, and doesn't close the drawer.
        data-mantine-stop-propagation={isDragging}
      >
        <IconGripVertical size={18} stroke={1.6} />
      </ActionIcon>
      <div style={{ flex: 1 }}>
        <form onSubmit={save}>
          <Group gap="xs" align="end" wrap="nowrap">
            <TextInput
              flex={1}
              dir="auto"
              label={code}
              value={typed ?? stored}
              disabled={renaming !== null}
              onChange={(event) => setTyped(event.currentTarget.value)}
            />
            <Button
              type="submit"
              variant="light"
              color="teal"
              loading={renaming === code}
              disabled={!label || label === stored || renaming !== null}
            >
              {t('common.save')}
            </Button>
          </Group>
        </form>
        <Group gap="xs" mt="xs">
          {is_system && <Badge color="gray">{t('settings.workflowColumnsSystem')}</Badge>}
          <Button size="xs" disabled={!props.canMoveUp || isReordering} onClick={() => props.onMove(-1)}>
            ↑
          </Button>
          <Button size="xs" disabled={!props.canMoveDown || isReordering} onClick={() => props.onMove(1)}>
            ↓
          </Button>
          <Button
            size="xs"
            variant="light"
            color={active ? 'orange' : 'teal'}
            disabled={isSwitching}
            onClick={() => props.onSwitch(!active)}
          >
            {t(active ? 'orders.columnHide' : 'common.restore')}
          </Button>
          {props.failure && (
            <Text size="xs" c="red" role="alert">
              {props.failure}
            </Text>
          )}
        </Group>
      </div>
    </Group>
  );
}
