/** The terms of service assumed wherever the service names no version. */
export const TERMS_VERSION = '1.8';

/** The documents that a shop accepts; the service serves their text. */
export const STORE_LEGAL_DOCS = ['advertiser'] as const;

export type StoreLegalDoc = (typeof STORE_LEGAL_DOCS)[number];

export const STORE_LEGAL_DOC_TITLES: Readonly<Record<StoreLegalDoc, string>> = {
  advertiser: 'Advertiser Terms',
};

/** What a shop accepts before it does business here; the first is what its players' payments need. */
export const SHOP_BILLING_DOC_TITLES = {
  'store-subscription': 'Store Subscription Terms',
  ...STORE_LEGAL_DOC_TITLES,
} as const;
export type ShopBillingDoc = keyof typeof SHOP_BILLING_DOC_TITLES;
export const SHOP_BILLING_DOCS = [
  'store-subscription',
  ...STORE_LEGAL_DOCS,
] as const satisfies readonly ShopBillingDoc[];

export const PHYSICAL_GAME_NOTICE =
  'OFFICIAL VERSIONS OF THE PHYSICAL GAME ARE REQUIRED TO PLAY. THIS IS NOT A STAND ALONE PRODUCT. THIS IS A WEBCAM CONNECTION SERVICE.';
