import { Checkbox, SimpleGrid } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { PRINT_BLOCKS, type PrintBlocks } from '../../api/print/printTemplates';
import { BLOCK_LABELS, isBlockShown } from './blockLabels';

interface BlockCheckboxesProps {
  shown: Partial<PrintBlocks>;
  onChange(changes: Partial<PrintBlocks>): void;
}

/** Which blocks the built-in documents show. */
export function BlockCheckboxes({ shown, onChange }: BlockCheckboxesProps) {
  const { t } = useTranslation();
  return (
    <SimpleGrid cols={{ base: 2, sm: 3 }} spacing="sm" verticalSpacing="sm">
      {PRINT_BLOCKS.map((block) => (
        <Checkbox
          key={block}
          label={t(BLOCK_LABELS[block])}
          checked={isBlockShown(shown, block)}
          onChange={(event) => onChange({ [block]: event.currentTarget.checked })}
        />
      ))}
    </SimpleGrid>
  );
}
