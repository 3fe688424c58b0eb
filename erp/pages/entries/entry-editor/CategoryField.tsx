import { Box, Button, Group, Text } from '@mantine/core';
import IconSparkles from '@tabler/icons-react/icons/IconSparkles';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { failureText } from '../../../../common/failures/failureText';
import type { Category } from '../../../api/books/chart';
import { entryQueries } from '../../../api/books/entries';
import { useTranslation } from '../../../frame/useTranslation';
import { CreateCategoryModal } from '../../../shared/categories/CreateCategoryModal';
import { CategorySelect } from '../../../shared/pickers/CategorySelect';
import type { EntryFormState } from './useEntryForm';

interface CategoryFieldProps {
  form: EntryFormState;
  kind: Category['kind'];
}

export function CategoryField({ form, kind }: CategoryFieldProps) {
  const { t } = useTranslation();
  const [isAdding, setIsAdding] = useState(false);
  const { values, set, entry } = form;
  return (
    <div>
      <CategorySelect
        required
        inputContainer={(input) => (
          <Group gap="xs">
            <Box flex="1 1 160px">{input}</Box>
            {!entry && <Button onClick={() => setIsAdding(true)}>{t('entries.create.addCategory')}</Button>}
          </Group>
        )}
        label={t('common.field.category')}
        placeholder={t('entries.create.categorySearch')}
        nothingFoundMessage={t('entries.create.nothingFoundCategories')}
        kind={kind}
        data-field="category_id"
        value={values.category_id}
        onChange={(category_id) => set({ category_id })}
        error={form.errorOf('category_id')}
      />
      {!entry && (
        <>
          <Suggestion partyId={values.party_id} kind={kind} onApply={(category_id) => set({ category_id })} />
          <CreateCategoryModal
            key={kind}
            opened={isAdding}
            onClose={() => setIsAdding(false)}
            initialKind={kind}
            onSuccess={({ id, active }) => active && set({ category_id: id })}
          />
        </>
      )}
    </div>
  );
}

interface SuggestionProps {
  partyId: number | null;
  kind: Category['kind'];
  onApply(categoryId: number): void;
}

/** Suggests the category that the party's entries usually have. It is never applied automatically. */
function Suggestion({ partyId, kind, onApply }: SuggestionProps) {
  const { t } = useTranslation();
  const { data, error } = useQuery({
    ...entryQueries.suggestedCategory(partyId ?? 0, kind),
    enabled: partyId !== null,
  });
  const id = data?.sufficient ? data.category_id : null;
  if (partyId === null || !data || id === null || !data.category_name) {
    const statusText = error ? failureText(error) : t('entries.create.suggestionLooking');
    const tooFew = data && (data.message || t('entries.create.suggestionNeedMore'));
    return (
      <Text size="xs" c="dimmed" mt={6}>
        {partyId === null ? t('entries.create.partyHint') : (tooFew ?? statusText)}
      </Text>
    );
  }
  const score = data.score === null ? '' : ` (${Math.round(Number(data.score) * 100)}%)`;
  return (
    <Group gap="xs" mt={6}>
      <Button
        size="compact-sm"
        radius="xl"
        variant="light"
        leftSection={<IconSparkles size={14} stroke={1.6} />}
        onClick={() => onApply(id)}
      >
        {t('entries.create.suggestionChipLabel', {
          category: data.category_name.trim() || `#${id}`,
          score,
        })}
      </Button>
      <Text size="xs" c="dimmed">
        {t('entries.create.suggestionApply')}
      </Text>
    </Group>
  );
}
