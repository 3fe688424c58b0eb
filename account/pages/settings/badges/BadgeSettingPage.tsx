import { Text } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import IconTag from '@tabler/icons-react/icons/IconTag';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import {
  type CatalogueBadgeItem,
  listCatalogueBadges,
  setCatalogueBadge,
} from '../../../api/catalogueBadges';
import type { PriceBadgeKind } from '../../../frame/accountRecord';
import { useTexts } from '../../../frame/i18n';
import { LoadState } from '../../../shared/LoadState';
import { useActions } from '../../../shared/useActions';
import { useLoaded } from '../../../shared/useLoaded';
import { StaffPage } from '../shared/StaffPage';
import { StaffTable } from '../shared/StaffTable';
import { BadgeRow } from './BadgeRow';

export default function BadgeSettingPage() {
  const t = useTexts();
  const badges = useLoaded(listCatalogueBadges);
  const { busy, failure, run } = useActions({ reload: badges.reload });

  const save = ({ code }: CatalogueBadgeItem, badge: PriceBadgeKind) =>
    run(code, async () => {
      const { item } = await setCatalogueBadge(code, badge);
      notifications.show({
        color: 'teal',
        title: t('badgeSetting.saved'),
        message: `${item.code} → ${t(`badgeSetting.${item.badge}`)}`,
      });
    });

  return (
    <StaffPage
      icon={IconTag}
      color="yellow"
      title={t('badgeSetting.title')}
      subtitle={t('badgeSetting.subtitle')}
      back={t('badgeSetting.backToAccount')}
      testId="badge-setting-page"
    >
      <FailureAlert title={t('badgeSetting.saveFailed')} error={failure} />
      <LoadState
        of={badges}
        loadingText={t('badgeSetting.loading')}
        failureTitle={t('badgeSetting.loadFailed')}
        testId="badge-setting"
      />
      {badges.data?.length === 0 && <Text c="dimmed">{t('badgeSetting.empty')}</Text>}
      {badges.data && badges.data.length > 0 && (
        <StaffTable
          columns={[t('badgeSetting.colProduct'), t('badgeSetting.colType'), t('badgeSetting.colBadge')]}
          testId="badge-setting-table"
        >
          {badges.data.map((row) => (
            <BadgeRow key={row.code} row={row} saving={busy === row.code} onChoose={save} />
          ))}
        </StaffTable>
      )}
    </StaffPage>
  );
}
