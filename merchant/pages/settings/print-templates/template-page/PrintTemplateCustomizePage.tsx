import { Stack } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Navigate, useParams } from 'react-router';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { PageHead } from '../../../../../common/office/PageHead';
import { printTemplateQueries } from '../../../../api/print/printTemplates';
import { CustomizeForm } from './CustomizeForm';
import classes from './customize.module.css';

export default function PrintTemplateCustomizePage() {
  const { t } = useTranslation();
  const id = Number(useParams().id);
  const isId = Number.isFinite(id);
  const query = useQuery({ ...printTemplateQueries.detail(id), enabled: isId });
  if (!isId) return <Navigate to="/settings/print-templates" replace />;
  return (
    <div className={`crm-form ${classes.page}`}>
      <Loaded query={query}>
        {(template) => (
          <Stack>
            <PageHead
              title={t('settings.printTemplatesCustomizeTitle', { name: template.name })}
              note={t('settings.printTemplatesCustomizeSubtitle')}
            />
            <CustomizeForm key={template.id} template={template} />
          </Stack>
        )}
      </Loaded>
    </div>
  );
}
