import { ComingSoon } from '../../../shared/ComingSoon';

export default function UpsellOffersPage() {
  return <ComingSoon titleKey="nav.upsellOffers" />;
}
