import { Text } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import IconTag from '@tabler/icons-react/icons/IconTag';
import { failureText } from '../../../../common/failureText';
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
  const { busy, run } = useActions();

  const save = ({ code }: CatalogueBadgeItem, badge: PriceBadgeKind) =>
    run(code, async () => {
      try {
        const { item } = await setCatalogueBadge(code, badge);
        badges.put((rows) => rows?.map((row) => (row.code === item.code ? item : row)));
        notifications.show({
          color: 'teal',
          title: t('badgeSetting.saved'),
          message: `${item.code} → ${t(`badgeSetting.${item.badge}`)}`,
        });
      } catch (error) {
        notifications.show({
          color: 'red',
          title: t('badgeSetting.saveFailed'),
          message: failureText(error),
        });
      }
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
      {badges.data === undefined || badges.error !== null ? (
        <LoadState
          of={badges}
          loadingText={t('badgeSetting.loading')}
          failureTitle={t('badgeSetting.loadFailed')}
          testId="badge-setting"
        />
      ) : badges.data.length === 0 ? (
        <Text c="dimmed">{t('badgeSetting.empty')}</Text>
      ) : (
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
