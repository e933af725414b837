import { html } from '#shared/lib/markup';

/** The background picture of a table: green felt in a wooden frame, seen from above. */
export function drawTable(): string {
  return html`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1600 900">
    <radialGradient id="felt"><stop stop-color="#2b6b57"/><stop offset="1" stop-color="#123a33"/></radialGradient>
    <rect width="1600" height="900" fill="#4a2d1c"/>
    <rect x="34" y="34" width="1532" height="832" rx="46" fill="#2c1a10"/>
    <rect x="44" y="44" width="1512" height="812" rx="38" fill="url(#felt)"/>
    <g fill="none" stroke="#d9b45f" stroke-opacity="0.35" stroke-width="3">
      <rect x="72" y="72" width="1456" height="756" rx="22"/>
      <path d="M800 72v250m0 256v250M800 330l104 60v120l-104 60l-104 -60v-120z"/>
    </g>
  </svg>`.toString();
}
