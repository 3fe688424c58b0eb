import { Alert, Button, Stack } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { useQuery } from '@tanstack/react-query';
import { Link, useParams } from 'react-router';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageHead } from '../../../../common/office/PageHead';
import { assetQueries } from '../../../api/treasury/assets';
import { useTranslation } from '../../../frame/useTranslation';
import { useManageAllowed } from '../../../shared/useManageAllowed';
import { AssetForm } from './AssetForm';
import { AssetValues } from './AssetValues';
import classes from './asset.module.css';
import { DisposeDialog } from './DisposeDialog';

export default function FixedAssetDetailPage() {
  const { t } = useTranslation();
  const { assetId } = useParams();
  const id = Number(assetId);
  if (Number.isNaN(id)) {
    return (
      <Alert color="red" title={t('assets.detail.invalidTitle')}>
        {t('assets.detail.invalidDescription')}
      </Alert>
    );
  }
  return <AssetPage key={id} id={id} />;
}

function AssetPage({ id }: { id: number }) {
  const { t } = useTranslation();
  const asset = useQuery(assetQueries.detail(id));
  const manage = useManageAllowed();
  const [isDisposing, dispose] = useDisclosure();
  return (
    <Stack className="erp-page">
      <PageHead
        title={<bdi>{asset.data?.name || t('assets.detail.title')}</bdi>}
        note={t('assets.detail.description')}
      >
        <Button component={Link} to="/assets" dir="auto">
          {t('assets.detail.backToAssets')}
        </Button>
      </PageHead>
      <Loaded query={asset} failedTitle={t('assets.detail.errorTitle')}>
        {(loaded) => {
          const isEditable = loaded.status !== 'disposed' && manage.allowed;
          return (
            <div className={isEditable ? classes.columns : undefined}>
              <AssetValues asset={loaded} />
              {isEditable && (
                <AssetForm asset={loaded} onDispose={dispose.open} onFailure={manage.noteFailure} />
              )}
            </div>
          );
        }}
      </Loaded>
      {/* Outside of the form, which unmounts before the dialog can show the result. */}
      <DisposeDialog id={id} opened={isDisposing} onClose={dispose.close} onFailure={manage.noteFailure} />
    </Stack>
  );
}
