import { SimpleGrid, Text } from '@mantine/core';
import IconBriefcase from '@tabler/icons-react/icons/IconBriefcase';
import IconBuilding from '@tabler/icons-react/icons/IconBuilding';
import IconCalendar from '@tabler/icons-react/icons/IconCalendar';
import IconGenderBigender from '@tabler/icons-react/icons/IconGenderBigender';
import IconPhone from '@tabler/icons-react/icons/IconPhone';
import { useTranslation } from 'react-i18next';
import { formatProfileDate } from '../../../common/office/values/dates';
import type { CrmMe } from '../../api/account';
import { genderKey } from './genders';
import classes from './Profile.module.css';
import { ProfileInfoChip } from './ProfileInfoChip';

/** Without a record every detail counts as not set. */
export function ProfileDetails({ me }: { me: CrmMe | undefined }) {
  const { t, i18n } = useTranslation();
  const gender = genderKey(me?.gender);
  const emptyLabel = t('user.notSet');
  const chips = [
    { Icon: IconPhone, label: t('user.contactNumber'), value: me?.contact_number },
    { Icon: IconBriefcase, label: t('user.designation'), value: me?.designation },
    { Icon: IconBuilding, label: t('user.department'), value: me?.department },
    {
      Icon: IconCalendar,
      label: t('user.joiningDate'),
      value: formatProfileDate(me?.joining_date, i18n.language),
    },
    { Icon: IconGenderBigender, label: t('user.gender'), value: gender ? t(gender) : me?.gender },
  ];
  return (
    <>
      <SimpleGrid cols={{ base: 1, xs: 2, md: 3 }} spacing="sm">
        {chips.map((chip) => (
          <ProfileInfoChip key={chip.label} {...chip} emptyLabel={emptyLabel} />
        ))}
      </SimpleGrid>
      <section className={classes.about} aria-label={t('user.about')}>
        <Text size="sm" c="dimmed">
          {t('user.about')}
        </Text>
        {me?.about.trim() ? (
          <Text dir="auto" className={classes.aboutText}>
            {me.about}
          </Text>
        ) : (
          <Text fs="italic" c="dimmed">
            {t('user.noAbout')}
          </Text>
        )}
      </section>
    </>
  );
}
