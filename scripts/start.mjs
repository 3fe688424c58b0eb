import { installDependencies, run } from './setup.mjs';

installDependencies();
run('npx', 'tsx', 'scripts/build.ts');
run('npx', 'tsx', 'services/main.ts');
