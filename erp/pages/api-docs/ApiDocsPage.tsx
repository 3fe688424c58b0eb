import { ComingSoon } from '../../shared/ComingSoon';

export default function ApiDocsPage() {
  return <ComingSoon title="nav.apiDocs" />;
}
