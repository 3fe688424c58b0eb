import { Stack, Tabs } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { useSearchParams } from 'react-router';
import { PageHead } from '../../../../../common/office/PageHead';
import { ShowIfPermitted } from '../../../../frame/Gates';
import { CategoryChoice } from './CategoryChoice';
import { LayoutGallery } from './LayoutGallery';
import { NewTemplateForm } from './NewTemplateForm';
import { SavedTemplates } from './SavedTemplates';
import classes from './templates.module.css';

export default function PrintTemplatesPage() {
  const { t } = useTranslation();
  const [search, setSearch] = useSearchParams();
  const category = search.get('category') === 'sticker' ? 'sticker' : 'invoice';
  const show = (name: string, value: string | null) =>
    setSearch(
      (now) => {
        now.delete(name);
        if (value) now.set(name, value);
        return now;
      },
      { replace: true },
    );
  return (
    <Stack className="crm-page">
      <PageHead title={t('settings.printTemplatesTitle')} note={t('settings.printTemplatesSubtitle')} />
      <Tabs
        keepMounted={false}
        value={search.get('tab') === 'gallery' ? 'gallery' : 'my'}
        onChange={(tab) => show('tab', tab === 'gallery' ? tab : null)}
      >
        <Tabs.List>
          <Tabs.Tab value="my">{t('settings.printTemplatesMyTab')}</Tabs.Tab>
          <Tabs.Tab value="gallery">{t('settings.printTemplatesGalleryTab')}</Tabs.Tab>
        </Tabs.List>
        <Tabs.Panel value="my" pt="md">
          <Stack>
            <div className={classes.top}>
              <CategoryChoice
                category={category}
                onChange={(next) => show('category', next === 'sticker' ? next : null)}
              />
              <ShowIfPermitted code="action.settings.print_templates.manage">
                <NewTemplateForm category={category} />
              </ShowIfPermitted>
            </div>
            <SavedTemplates category={category} />
          </Stack>
        </Tabs.Panel>
        <Tabs.Panel value="gallery" pt="md">
          <LayoutGallery />
        </Tabs.Panel>
      </Tabs>
    </Stack>
  );
}
