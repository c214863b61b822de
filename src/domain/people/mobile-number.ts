/** Formats ten digits as 3-3-4 and more as 3-4-4. Numbers with hyphens stay unchanged. */
export const formatMobileNumber = (mobile: string): string =>
  mobile.replace(mobile.length === 10 ? /(\d{3})(\d{3})(\d+)/ : /(\d{3})(\d{4})(\d+)/, '$1-$2-$3')
