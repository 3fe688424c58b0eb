import { ActionIcon, Button, Checkbox, Group, ScrollArea, Stack, Text, TextInput } from '@mantine/core';
import IconArrowDown from '@tabler/icons-react/icons/IconArrowDown';
import IconArrowUp from '@tabler/icons-react/icons/IconArrowUp';
import { useState } from 'react';
import { moveItem } from '../../../../common/office/table/moveItem';
import { useTranslation } from '../../../frame/useTranslation';

interface ChoiceFormProps {
  title: string;
  cards: readonly { id: string; label: string }[];
  onCancel(): void;
  onSave(name: string, ids: string[]): void;
}

/** A name, and a selection of cards in any order. */
export function ChoiceForm({ title, cards, onCancel, onSave }: ChoiceFormProps) {
  const { t } = useTranslation();
  const [name, setName] = useState('');
  const [chosen, setChosen] = useState<string[]>([]);
  const labelOf = (id: string) => cards.find((card) => card.id === id)?.label ?? id;
  const isWhole = name.trim() !== '' && chosen.length > 0;
  return (
    <form
      onSubmit={(event) => {
        event.preventDefault();
        if (isWhole) onSave(name, chosen);
      }}
    >
      <Stack>
        <TextInput
          label={t('settings.dashboard.name')}
          value={name}
          onChange={(event) => setName(event.currentTarget.value)}
        />
        <Checkbox.Group label={title} value={chosen} onChange={setChosen}>
          <ScrollArea h={160} type="always" mt="xs" viewportProps={{ tabIndex: 0 }}>
            <Stack gap="xs">
              {cards.map(({ id, label }) => (
                <Checkbox key={id} value={id} label={label} />
              ))}
            </Stack>
          </ScrollArea>
        </Checkbox.Group>
        {chosen.length > 0 && (
          <div>
            <Text size="sm" fw={600}>
              {t('settings.dashboard.selectedItems')}
            </Text>
            {chosen.map((id, index) => (
              <Group key={id} gap="xs" py={2}>
                <Text size="sm" flex={1}>
                  {labelOf(id)}
                </Text>
                <ActionIcon
                  variant="default"
                  aria-label={`${t('settings.dashboard.moveUp')}: ${labelOf(id)}`}
                  disabled={index === 0}
                  onClick={() => setChosen(moveItem(chosen, index, index - 1))}
                >
                  <IconArrowUp size={16} stroke={1.6} />
                </ActionIcon>
                <ActionIcon
                  variant="default"
                  aria-label={`${t('settings.dashboard.moveDown')}: ${labelOf(id)}`}
                  disabled={index === chosen.length - 1}
                  onClick={() => setChosen(moveItem(chosen, index, index + 1))}
                >
                  <IconArrowDown size={16} stroke={1.6} />
                </ActionIcon>
              </Group>
            ))}
          </div>
        )}
        <Group justify="end">
          <Button onClick={onCancel}>{t('settings.dashboard.cancel')}</Button>
          <Button type="submit" variant="filled" disabled={!isWhole}>
            {t('settings.dashboard.save')}
          </Button>
        </Group>
      </Stack>
    </form>
  );
}
