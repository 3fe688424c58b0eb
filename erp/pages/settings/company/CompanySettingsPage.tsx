import { Stack } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useSearchParams } from 'react-router';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { companyQueries } from '../../../api/administration/companies';
import { useSession } from '../../../frame/session';
import { useTranslation } from '../../../frame/useTranslation';
import { Activation } from './Activation';
import { Branches } from './Branches';
import { CompanyHead } from './CompanyHead';
import { CompanyProfile } from './CompanyProfile';

/** The names, numbers and branches of a company, which needn't be the open one. */
export default function CompanySettingsPage() {
  const { t } = useTranslation();
  const openId = useSession((session) => session.companyId) ?? 0;
  // In the URL: deactivating the open company switches to another one, which remounts all pages.
  const [address, setAddress] = useSearchParams();
  const id = Number(address.get('company')) || openId;
  const choose = (next: number) => setAddress({ company: String(next) }, { replace: true });
  const company = useQuery(companyQueries.detail(id));
  return (
    <Stack className="erp-page">
      <Loaded query={company} failedTitle={t('settings.company.loadFailed')}>
        {(loaded) => {
          // Older versions of the service don't return `can_manage`.
          const canManage = loaded.can_manage !== false;
          return (
            <Stack key={loaded.id}>
              <CompanyHead company={loaded} canManage={canManage} onChoose={choose} />
              <CompanyProfile company={loaded} canManage={canManage} />
              <Branches companyId={loaded.id} canManage={canManage} />
              {canManage && <Activation company={loaded} onAsk={() => choose(loaded.id)} />}
            </Stack>
          );
        }}
      </Loaded>
    </Stack>
  );
}
