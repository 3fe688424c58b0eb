import { Anchor, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { ExternalLink } from '../../../../common/office/ExternalLink';
import { PageHead } from '../../../../common/office/PageHead';
import { type NewUpdateState, newUpdatesQuery } from '../../../api/settings/newUpdates';
import { FoundersOnly } from '../../../frame/Gates';
import { Notice } from '../shared/Notice';
import { UpdateList } from './UpdateList';

export default function NewUpdatePage() {
  const { t } = useTranslation();
  return (
    <FoundersOnly hint={t('newUpdate.foundersOnly')}>
      <NewUpdates />
    </FoundersOnly>
  );
}

/** Deployed changes that a founder still has to review. */
function NewUpdates() {
  const { t } = useTranslation();
  const [tab, setTab] = useState<NewUpdateState>('pending');
  const updates = useQuery(newUpdatesQuery(tab));
  const promotes = updates.data?.promote_configured === true;
  const { staging_url: staging, preview_url: preview } = updates.data ?? {};
  return (
    <Stack className="crm-page">
      <PageHead title={t('newUpdate.title')} note={t('newUpdate.subtitle')} />
      <Notice color="teal" title={t('newUpdate.policyTitle')} text={t('newUpdate.policyBody')}>
        <Anchor inherit component={Link} to="/settings/function-controller">
          {t('functionController.title')}
        </Anchor>
      </Notice>
      {updates.data && (
        <Notice
          color={promotes ? 'teal' : 'gray'}
          title={t('newUpdate.publishOptionalTitle')}
          text={t(promotes ? 'newUpdate.publishOptionalPromote' : 'newUpdate.publishOptionalManual')}
        >
          {!promotes && (
            <Text size="sm" c="dimmed">
              {t('newUpdate.publishOptionalSteps')}
            </Text>
          )}
        </Notice>
      )}
      {(staging || preview) && (
        <div>
          {staging && (
            <div>
              {t('newUpdate.staging')}: <ExternalLink address={staging} />
            </div>
          )}
          {preview && (
            <div>
              {t('newUpdate.founderPreview')}: <ExternalLink address={preview} />
            </div>
          )}
        </div>
      )}
      <UpdateList tab={tab} onTab={setTab} updates={updates} promotes={promotes} />
    </Stack>
  );
}
