/** The most characters of what players write on their profile; tagline and location are cut to theirs instead. */
export const DISPLAY_NAME_MAX = 100;
export const BIO_MAX = 300;
