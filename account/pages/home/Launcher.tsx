import { SegmentedControl, Stack, useMatches } from '@mantine/core';
import { Activity, useEffect, useMemo, useState } from 'react';
import { useNavigate } from 'react-router';
import { localStore } from '../../../common/device/storage';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { AnnouncementBanner } from '../../../common/notices/AnnouncementBanner';
import { POST_LOGIN_KEY } from '../../../common/session/sharedKeys';
import type { LinkSuggestions } from '../../frame/accountRecord';
import { useTexts } from '../../frame/i18n';
import { HeaderStart } from '../../shared/layout/AccountPageFrame';
import { openProduct } from '../../shared/products/openProduct';
import { useActions } from '../../shared/useActions';
import { useAnnouncementList } from '../../shared/useAnnouncementList';
import { useVerificationRedirect } from '../../shared/useVerificationRedirect';
import { AllProducts } from './AllProducts';
import { buildCatalogue, type CatalogueItem } from './catalogue';
import { HeroBannerCarousel } from './HeroBannerCarousel';
import classes from './launcher.module.css';
import { MyApps } from './MyApps';
import { SupportFab } from './SupportFab';

/** "My Apps" on the first visit after a sign-in, the catalogue later. */
function useTab() {
  const tab = useState(() => (localStore.get(POST_LOGIN_KEY) ? 'mine' : 'all'));
  useEffect(() => localStore.remove(POST_LOGIN_KEY), []);
  return tab;
}

export function Launcher({ record }: { record: LinkSuggestions }) {
  const t = useTexts();
  const navigate = useNavigate();
  const verifyFirst = useVerificationRedirect();
  const [tab, setTab] = useTab();
  const { busy: opening, failure, run } = useActions();
  const items = useMemo(() => buildCatalogue(record, t), [record, t]);
  const tabSize = useMatches({ base: 'xs', sm: 'sm' });

  const showProduct = ({ key }: CatalogueItem) => void navigate(`/products/${key}`);
  function open(item: CatalogueItem) {
    const { key, opens } = item;
    if (opens === 'product-page') return showProduct(item);
    if (opens) void run(key, () => openProduct(opens).catch(verifyFirst));
  }

  const tabs = (
    <SegmentedControl
      size={tabSize}
      value={tab}
      onChange={setTab}
      data={[
        { value: 'mine', label: t('accountHome.yourProducts') },
        { value: 'all', label: t('accountHome.allProducts') },
      ]}
    />
  );
  return (
    <>
      <HeaderStart>{tabs}</HeaderStart>
      <Stack className={classes.page}>
        <AnnouncementBanner items={useAnnouncementList().items} />
        <HeroBannerCarousel />
        <FailureAlert error={failure} />
        {tab === 'mine' && (
          <MyApps
            items={items}
            opening={opening}
            onOpen={open}
            onShow={showProduct}
            onShowAll={() => setTab('all')}
          />
        )}
        {/* Stays mounted, so that the search and the filter are kept while the other tab is open. */}
        <Activity mode={tab === 'all' ? 'visible' : 'hidden'}>
          <AllProducts items={items} onOpen={showProduct} />
        </Activity>
      </Stack>
      <SupportFab />
    </>
  );
}
