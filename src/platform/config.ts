/**
 * Every setting of a deployment. Values come from `VITE_…` environment variables at build time; the defaults suit
 * the stand-in back end. All of this ends up in the bundle, where anyone can read it: nothing secret belongs here.
 */
const env: Partial<ImportMetaEnv> = import.meta.env ?? {} // Node has none: the stand-in back end shares our texts.

export const config = {
  version: '2.0.3.0',
  buildNumber: '200',
  /** Base address of the back end, with its closing slash. */
  apiHost: env.VITE_API_HOST ?? '/api/',
  /** Host of pictures that the back end names by a relative path, with its closing slash. */
  imageHost: env.VITE_IMAGE_HOST ?? '/img/',
  /** Address below which the speech service answers, with its closing slash: a path of the app's own origin. */
  speechHost: env.VITE_SPEECH_HOST ?? '/',
  /**
   * Paths of the app's own origin that the deployment forwards: to the service that knows the trainers' newest firmware,
   * and to the host of its files.
   */
  firmwareHost: env.VITE_FIRMWARE_HOST ?? '/firmware/',
  firmwareFileHost: env.VITE_FIRMWARE_FILE_HOST ?? '/firmware-files/',
  /** Sent as "auth" with a request for a firmware file. */
  firmwareAuth: env.VITE_FIRMWARE_AUTH ?? 'plain_var_hdr_marking',
  /** Document that tells whether the back end is being repaired. */
  backupStatusUrl: env.VITE_BACKUP_STATUS_URL ?? '/backup/api_default_data.json',
  /** Web pages of the back end that may act for the user: their addresses begin with this host. */
  webHost: env.VITE_WEB_HOST ?? '/h5/',
  /** The sixteen characters are the key's sixteen bytes. */
  sm4Key: env.VITE_SM4_KEY ?? 'a1c9e07df4b2e816',
  /** Two application keys of the usage statistics; they are used only with a collector's address. */
  statisticsKeys: (env.VITE_STATISTICS_KEYS ?? 'd4e17c03b9a25f86e0c1d7b2,b8f2d0c6e1a4937d5c0b6e2f').split(
    ',',
  ),
  statisticsUrl: env.VITE_STATISTICS_URL ?? '',
  /** Where users get help. */
  servicePhone: env.VITE_SERVICE_PHONE ?? '400-000-0000',
  serviceEmail: env.VITE_SERVICE_EMAIL ?? 'service@ombrix.example',
  /** As registered for the approval of the software, in both languages. */
  softwareName: env.VITE_SOFTWARE_NAME ?? 'Ombrix呼吸健康软件',
  softwareNameEn: env.VITE_SOFTWARE_NAME_EN ?? 'Ombrix Respiratory Health Software',
  registrant: env.VITE_REGISTRANT ?? 'Ombrix',
  registrantEn: env.VITE_REGISTRANT_EN ?? 'Ombrix',
  registrantAddress: env.VITE_REGISTRANT_ADDRESS ?? '详见产品说明书',
  registrantAddressEn: env.VITE_REGISTRANT_ADDRESS_EN ?? 'See the product manual',
  upgradeToken: env.VITE_UPGRADE_TOKEN ?? '3c0e5b92d7f1a8406bc2e95f17d03a6c',
  /** Shows the log on the console of a released build too. */
  log: env.VITE_LOG === '1' || env.MODE === 'development',
}
