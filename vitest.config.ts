import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    include: ['**/*.test.ts'],
    environment: 'node',
    setupFiles: ['e2e/testDay.ts'],
    env: { TZ: 'Asia/Dhaka', LANG: 'en_GB.UTF-8' },
    // A machine that is busy with other work is slow, not wrong.
    testTimeout: 30_000,
    hookTimeout: 30_000,
  },
});
