/** Used if the service doesn't send the version of the terms. */
export const TERMS_VERSION = '1.8';

/** Documents that shops must accept. The service provides their text. */
export const STORE_LEGAL_DOCS = ['advertiser'] as const;

export type StoreLegalDoc = (typeof STORE_LEGAL_DOCS)[number];

export const STORE_LEGAL_DOC_TITLES: Readonly<Record<StoreLegalDoc, string>> = {
  advertiser: 'Advertiser Terms',
};

/** Documents that a shop must accept for payments. The first is required before players can pay. */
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
