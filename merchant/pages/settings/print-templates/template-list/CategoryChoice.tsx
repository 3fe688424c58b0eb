import { Badge, Button } from '@mantine/core';
import IconFileInvoice from '@tabler/icons-react/icons/IconFileInvoice';
import IconSticker from '@tabler/icons-react/icons/IconSticker';
import { useTranslation } from 'react-i18next';
import { PageCard } from '../../../../../common/office/PageCard';
import type { TemplateCategory } from '../../../../api/print/printLayout';
import classes from './templates.module.css';

const CATEGORIES = {
  invoice: { label: 'settings.printTemplatesInvoice', color: 'cyan', Icon: IconFileInvoice },
  sticker: { label: 'settings.printTemplatesSticker', color: 'teal', Icon: IconSticker },
} as const;

interface CategoryChoiceProps {
  category: TemplateCategory;
  onChange(category: TemplateCategory): void;
}

export function CategoryChoice({ category, onChange }: CategoryChoiceProps) {
  const { t } = useTranslation();
  return (
    <div className={classes.type}>
      <PageCard title={t('settings.printTemplatesType')}>
        <div className={classes.toggles}>
          {(['invoice', 'sticker'] as const).map((each) => {
            const { label, Icon } = CATEGORIES[each];
            return (
              <Button
                key={each}
                className={classes.toggle}
                aria-pressed={each === category}
                leftSection={<Icon size={16} stroke={1.6} />}
                onClick={() => onChange(each)}
              >
                {t(label)}
              </Button>
            );
          })}
        </div>
      </PageCard>
    </div>
  );
}

export function CategoryBadge({ category }: { category: TemplateCategory }) {
  const { t } = useTranslation();
  const { label, color } = CATEGORIES[category];
  return <Badge color={color}>{t(label)}</Badge>;
}
