import { ComingSoon } from '../../shared/ComingSoon';

export default function OdmPage() {
  return <ComingSoon titleKey="nav.odm" />;
}
