import { Button, Card, Stack } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useTranslation } from 'react-i18next';
import { Link, useNavigate } from 'react-router';
import { PageHead } from '../../../../common/office/PageHead';
import { ListTable } from '../../../../common/office/table/ListTable';
import { useColumns } from '../../../../common/office/table/useColumns';
import { useListAddress } from '../../../../common/office/table/useListAddress';
import { useWholeList } from '../../../../common/office/table/useWholeList';
import { funnelQueries } from '../../../api/stock/funnels';
import { FUNNEL_COLUMNS } from './funnelColumns';

const START = { ordering: '', page_size: 50 };

export default function FunnelsPage() {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const address = useListAddress(START);
  const columns = useColumns('funnels', FUNNEL_COLUMNS);
  const list = useWholeList(address, funnelQueries.list());

  return (
    <Stack className="crm-page">
      <PageHead title={t('funnels.title')}>
        <Button
          component={Link}
          to="/funnels/new"
          variant="filled"
          leftSection={<IconPlus size={16} stroke={1.6} />}
        >
          {t('funnels.new')}
        </Button>
      </PageHead>
      <Card padding={0}>
        <ListTable
          list={list}
          columns={columns}
          rowName={(funnel) => funnel.name_bn}
          texts={{ empty: t('funnels.empty'), many: t('funnels.title') }}
          emptyAction={
            <Button component={Link} to="/funnels/new">
              {t('funnels.new')}
            </Button>
          }
          onOpen={({ id }) => void navigate(`/funnels/${id}/edit`)}
        />
      </Card>
    </Stack>
  );
}
