import { Avatar } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { type Company, companyQueries } from '../../api/administration/companies';

interface CompanyAvatarProps {
  company: Pick<Company, 'id' | 'name' | 'logo_url'> | undefined;
  size?: number;
}

/** A company's logo, or the initials of its first and last word. */
export function CompanyAvatar({ company, size = 26 }: CompanyAvatarProps) {
  const logo = useCompanyLogoUrl(company?.logo_url, company?.id);
  return (
    <Avatar src={logo} alt={company?.name ?? ''} size={size} radius="sm" color="brand">
      {companyInitials(company?.name)}
    </Avatar>
  );
}

export function companyInitials(name = ''): string {
  const words = name.trim().split(/\s+/).filter(Boolean);
  const ends = words.length > 1 ? [words[0], words.at(-1)] : words;
  return ends.map((word) => [...(word ?? '')][0]?.toUpperCase()).join('') || 'C';
}

/** A URL for an `<img>`: some logos are URLs already, others have to be fetched with the access token. */
function useCompanyLogoUrl(logo: string | null | undefined, companyId: number | undefined) {
  const isAddress = /^(data:|http)/.test(logo ?? '');
  const { data: file } = useQuery({
    ...companyQueries.logo(companyId ?? 0),
    enabled: Boolean(logo) && !isAddress && companyId !== undefined,
  });
  const [address, setAddress] = useState<string>();
  useEffect(() => {
    if (!file) return;
    const createdUrl = URL.createObjectURL(file);
    setAddress(createdUrl);
    return () => URL.revokeObjectURL(createdUrl);
  }, [file]);
  return isAddress ? logo : file && address;
}
