import { showAppDialog } from '../../ui/overlays/appDialog'
import type { Overlay } from '../../ui/overlays/overlay'
import styles from './showTermsOfReading.module.css'

/** Tells what an adviser's answer is worth before one of the readings is used. The dialog stays until `onAgree` closes it. */
export function showTermsOfReading(onAgree: (dialog: Overlay) => void) {
  showAppDialog({
    title: '咨询健康顾问将会消耗1次咨询次数，是否进行咨询？',
    content: (
      <div className={styles.terms}>
        <h3>使用须知</h3>
        {terms.map((term) => (
          <p key={term}>{term}</p>
        ))}
      </div>
    ),
    buttonMode: 2,
    confirmText: '同意并使用',
    onConfirm: onAgree,
  })
}

const terms = [
  '1.用户做出任何医疗决定时，必须去专业的医疗机构寻求医生的建议，本APP不提供任何的医疗决定服务。',
  '2.[Ombrix]上顾问的回答只作为健康咨询类建议供用户参考，但不作为诊断、确诊和治疗依据也不成为任何享有法律效力的书面证明文件，不能代替医生面诊和医院诊断。若用户以此为诊断和治疗依据，由此可能引发的任何负面影响甚至损失由提问者自行负责，[Ombrix]平台不予以负责。',
  '3.[Ombrix]不能保证顾问回答的科学性和正确性，由此可能引发的任何负面影响，[Ombrix]平台不予以负责，但[Ombrix]竭尽全力确认所有顾问在行业和专业领域内均具备一定的经验和基础，并且有相应的制度、规范以及要求约束并考核顾问，督促顾问在[Ombrix]上提供服务时应尽可能遵循科学、专业以及正确等原则。',
]
