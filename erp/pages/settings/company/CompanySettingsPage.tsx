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

/** A company's names, numbers and branches; also of one whose books are not open. */
export default function CompanySettingsPage() {
  const { t } = useTranslation();
  const openId = useSession((session) => session.companyId) ?? 0;
  // In the address: when the company whose books are open is switched off, other books open, and every page anew.
  const [address, setAddress] = useSearchParams();
  const id = Number(address.get('company')) || openId;
  const choose = (next: number) => setAddress({ company: String(next) }, { replace: true });
  const company = useQuery(companyQueries.detail(id));
  return (
    <Stack className="erp-page">
      <Loaded query={company} failedTitle={t('settings.company.loadFailed')}>
        {(one) => {
          // An older service does not say who may.
          const canManage = one.can_manage !== false;
          return (
            <Stack key={one.id}>
              <CompanyHead company={one} canManage={canManage} onChoose={choose} />
              <CompanyProfile company={one} canManage={canManage} />
              <Branches companyId={one.id} canManage={canManage} />
              {canManage && <Activation company={one} onAsk={() => choose(one.id)} />}
            </Stack>
          );
        }}
      </Loaded>
    </Stack>
  );
}
