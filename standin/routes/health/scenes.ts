/*
 * Lists the scenes for meditation and sleep-aid breathing, and puts the music that goes with them
 * among the stored files. The files are registered once, when the routes are set up, under the
 * names to which the scenes link. Their sound is made only when somebody reads it.
 */
import type { Api } from '../../api'
import { wholeNumber } from '../../fields'
import { chord } from '../../media/music'
import { paged } from '../../reply'
import type { StoredFile } from '../../state'

/** What meditation and sleep-aid breathing look and sound like. */
export function sceneRoutes(api: Api): void {
  for (const [name, file] of Object.entries(music)) api.state.files.set(`music/${name}.wav`, file)

  api.get('plan/scene/list', ({ data }) => {
    // Ids follow from type and position, so the third scene of type 7 is 702. A type without names
    // gives an empty page.
    const planType = wholeNumber(data.plan_type)
    return paged(
      (names[planType] ?? []).map((name, at) => scene(name, planType, 100 * planType + at)),
      data,
    )
  })
}

function scene(name: string, plan_type: number, id: number) {
  // The id picks the piece by its remainder: 702 % 3 is 0, which is `calm`. Reordering `music`
  // changes which scene plays what.
  const pieces = Object.keys(music)
  return {
    id,
    name,
    icon: '',
    plan_type,
    background_img: `scenes/${name}.jpg`,
    background_video: null,
    background_music: name === '静默' ? '' : `/img/music/${pieces[id % pieces.length]}.wav`,
    status: 1,
    create_time: '2025-01-08 10:00:00',
    update_time: '2025-01-08 10:00:00',
    delete_time: null,
  }
}

/** By the type of plan. There is more to meditate by than one page holds. */
const names: Record<number, string[]> = {
  6: ['月夜', '细雨', '雪原', '篝火', '静默', '海浪'],
  7: [
    ...['森林', '湖面', '雪原', '晨雾', '竹林', '海浪', '山谷', '溪流', '星空', '草原', '静默', '细雨'],
    ...['荷塘', '沙丘', '麦田', '瀑布', '古寺钟声', '篝火', '云海', '秋叶', '月夜', '樱花', '冰川', '极光'],
  ],
}

const music: Record<string, StoredFile> = {
  calm: piece([130.8, 196, 261.6, 329.6]),
  deep: piece([110, 164.8, 220, 261.6]),
  bright: piece([146.8, 220, 293.7, 370]),
}

/** Composed when it's first heard. */
function piece(tones: readonly number[]): StoredFile {
  let bytes: StoredFile['bytes'] | undefined
  return {
    type: 'audio/wav',
    // A getter, so that registering the file doesn't compose it; copying the object by spreading
    // would. Later reads reuse the same bytes.
    get bytes() {
      bytes ??= chord(tones)
      return bytes
    },
  }
}
