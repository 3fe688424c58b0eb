import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { useParams } from 'react-router';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { printTemplateQueries } from '../../../../api/print/printTemplates';
import { Designer } from './Designer';
import classes from './designer.module.css';

export default function PrintTemplateDesignerPage() {
  const { t } = useTranslation();
  const id = Number(useParams().id);
  const isId = Number.isFinite(id);
  const query = useQuery({ ...printTemplateQueries.fresh(id), enabled: isId });
  if (!isId) return <FailureAlert error={t('common.error')} />;
  return (
    <div className={classes.place}>
      {/* Only keyed by the id, so that a refetch never resets the design that is being edited. */}
      <Loaded query={query}>{(template) => <Designer key={template.id} template={template} />}</Loaded>
    </div>
  );
}
