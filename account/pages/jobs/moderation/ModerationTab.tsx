import { Stack } from '@mantine/core';
import { CompanyReports } from './CompanyReports';
import { JobCategories } from './JobCategories';
import { NidQueue } from './NidQueue';

/** For the platform's staff. */
export const ModerationTab = () => (
  <Stack maw={960}>
    <CompanyReports />
    <JobCategories />
    <NidQueue />
  </Stack>
);
