import { Alert, SegmentedControl, Stack, useMatches } from '@mantine/core';
import { Activity, useCallback, useEffect, useMemo, useState } from 'react';
import { useNavigate } from 'react-router';
import { AnnouncementBanner } from '../../../common/AnnouncementBanner';
import { POST_LOGIN_KEY } from '../../../common/sharedKeys';
import { localStore } from '../../../common/storage';
import type { LinkSuggestions } from '../../frame/accountRecord';
import { ApiError } from '../../frame/client';
import { asksToVerifyEmail, errorMessage } from '../../frame/errorMessage';
import { useTexts } from '../../frame/i18n';
import { useAnnouncements } from '../../shared/announcementList';
import { AccountPageFrame } from '../../shared/layout/AccountPageFrame';
import { openProduct } from '../../shared/products/openProduct';
import { useRestoredPage } from '../../shared/useRestoredPage';
import { AllProducts } from './AllProducts';
import { buildCatalogue, type CatalogueItem } from './catalogue';
import { HeroBannerCarousel } from './HeroBannerCarousel';
import classes from './launcher.module.css';
import { MyApps } from './MyApps';
import { SupportFab } from './SupportFab';

/** The first visit after a sign-in shows what the person can open, later ones the catalogue. */
function useTab() {
  const tab = useState(() => (localStore.get(POST_LOGIN_KEY) ? 'mine' : 'all'));
  useEffect(() => localStore.remove(POST_LOGIN_KEY), []);
  return tab;
}

export function Launcher({ record }: { record: LinkSuggestions }) {
  const t = useTexts();
  const navigate = useNavigate();
  const [tab, setTab] = useTab();
  const [opening, setOpening] = useState<string | null>(null);
  const [failure, setFailure] = useState('');
  const items = useMemo(() => buildCatalogue(record, t), [record, t]);
  const tabSize = useMatches({ base: 'xs', sm: 'sm' });
  useRestoredPage(useCallback(() => setOpening(null), []));

  const showPage = ({ key }: CatalogueItem) => navigate(`/products/${key}`);

  async function open(item: CatalogueItem) {
    if (item.opens === 'product-page') return showPage(item);
    if (!item.opens) return;
    setFailure('');
    setOpening(item.key);
    try {
      // The mark stays until the page has left.
      await openProduct(item.opens);
    } catch (error) {
      if (error instanceof ApiError && error.status === 403 && asksToVerifyEmail(error.message)) {
        return navigate(`/verify-email?email=${encodeURIComponent(record.email ?? '')}`);
      }
      setFailure(errorMessage(error));
      setOpening(null);
    }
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
    <AccountPageFrame headerStart={tabs}>
      <Stack className={classes.page}>
        <AnnouncementBanner items={useAnnouncements()} />
        <HeroBannerCarousel />
        {failure && <Alert color="red">{failure}</Alert>}
        {tab === 'mine' && <MyApps items={items} opening={opening} onOpen={open} />}
        {/* Keeps the search and the filter while the other tab is shown. */}
        <Activity mode={tab === 'all' ? 'visible' : 'hidden'}>
          <AllProducts items={items} onOpen={showPage} />
        </Activity>
      </Stack>
      <SupportFab />
    </AccountPageFrame>
  );
}
