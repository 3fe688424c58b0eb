/** A delivery area in Bangladesh as forms store it: each level by name, empty until it is chosen. */
export interface AddressValue {
  division: string;
  district: string;
  /** Absent when the address lies outside a city corporation. */
  cityCorporation?: string | undefined;
  /** An upazila, a thana of the city corporation, or what was typed. */
  thana: string;
  /** Never set inside a city corporation. */
  union: string;
  /** The thana was typed, because the city corporation has no list of thanas. It is not stored. */
  thanaIsFreeText?: boolean | undefined;
}

export const EMPTY_ADDRESS: AddressValue = { division: '', district: '', thana: '', union: '' };

/** Dhaka > Gazipur > Kaliakair */
export const formatAddressTrail = ({
  division,
  district,
  cityCorporation,
  thana,
  union,
}: AddressValue): string => [division, district, cityCorporation, thana, union].filter(Boolean).join(' > ');
