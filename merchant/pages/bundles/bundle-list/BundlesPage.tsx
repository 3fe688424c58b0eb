import { Button, Card, Stack } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useCallback, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { Link, useNavigate } from 'react-router';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { openConfirmDialog } from '../../../../common/office/openConfirmDialog';
import { PageHead } from '../../../../common/office/PageHead';
import { ListTable } from '../../../../common/office/table/ListTable';
import { useColumns } from '../../../../common/office/table/useColumns';
import { useListAddress } from '../../../../common/office/table/useListAddress';
import { useWholeList } from '../../../../common/office/table/useWholeList';
import { type Bundle, bundleChanges, bundleQueries } from '../../../api/stock/bundles';
import { ShowIfPermitted } from '../../../frame/Gates';
import { useAuthStore } from '../../../frame/session';
import { BUNDLE_COLUMNS, RemoveBundle } from './bundleColumns';

const START = { ordering: '', page_size: 50 };

export default function BundlesPage() {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const mayEdit = useAuthStore(({ permissions }) => permissions.has('feature.product'));
  const address = useListAddress(START);
  const columns = useColumns('bundles', BUNDLE_COLUMNS);
  const list = useWholeList(address, bundleQueries.list());
  const removal = useChange(bundleChanges.remove);
  const press = useRef(removal.press);
  press.current = removal.press;
  const remove = useCallback(
    ({ id, name_bn }: Bundle) =>
      openConfirmDialog(t('bundles.confirmDelete'), () => press.current(id), { about: name_bn }),
    [t],
  );

  return (
    <Stack className="crm-page">
      <PageHead title={t('bundles.title')}>
        <ShowIfPermitted code="feature.product">
          <Button
            component={Link}
            to="/bundles/new"
            variant="filled"
            leftSection={<IconPlus size={16} stroke={1.6} />}
          >
            {t('bundles.new')}
          </Button>
        </ShowIfPermitted>
      </PageHead>
      <Card padding={0} data-rows>
        <RemoveBundle value={remove}>
          <ListTable<Bundle>
            list={list}
            columns={columns}
            rowName={(bundle) => bundle.name_bn}
            texts={{ empty: t('bundles.empty'), many: t('bundles.title') }}
            emptyAction={
              <ShowIfPermitted code="feature.product">
                <Button component={Link} to="/bundles/new">
                  {t('bundles.new')}
                </Button>
              </ShowIfPermitted>
            }
            {...(mayEdit && { onOpen: ({ id }) => void navigate(`/bundles/${id}`) })}
          />
        </RemoveBundle>
      </Card>
      <FailureAlert error={removal.error} />
    </Stack>
  );
}
