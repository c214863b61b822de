/** Ten digits as 3-3-4, more as 3-4-4; a number that has its own hyphens stays as it is. */
export const formatMobileNumber = (mobile: string): string =>
  mobile.replace(mobile.length === 10 ? /(\d{3})(\d{3})(\d+)/ : /(\d{3})(\d{4})(\d+)/, '$1-$2-$3')
