import { apiGet } from '../../api'
import { integer, record, textForm } from '../../api/read'
import { compareVersions } from '../../platform/compareVersions'
import { config } from '../../platform/config'
import { log } from '../../platform/log'

/** This app's number among those that the update service knows. */
const APP_TYPE = 8

const Release = record({ version: textForm.required(), build_no: integer.required() })

/** Whether the back end knows of a newer version than this one. */
export async function checkAppUpdateAvailable(): Promise<boolean> {
  const result = await apiGet('user/yygl/upgrade', {
    type: '1',
    apptype: APP_TYPE,
    api_token: config.upgradeToken,
    with_prerelease: 0,
  })
  try {
    const { version, build_no } = Release.fromJson(result.orThrow())
    return (compareVersions(version, config.version) || build_no - Number(config.buildNumber)) > 0
  } catch (error) {
    log('update check failed', error)
    return false
  }
}
