import { PageModel, pageModule } from '../../../navigation/Page'
import { PageFrame } from '../../../navigation/PageFrame'
import type { PrescriptionPhoto } from './actionPlanRecords'
import { PrescriptionPhotoCell } from './PrescriptionPhotoCell'
import styles from './PrescriptionPhotoGridPage.module.css'

class PrescriptionPhotoGridModel extends PageModel<{ photos: readonly PrescriptionPhoto[] }> {}

const PrescriptionPhotoGridPage = ({ model }: { model: PrescriptionPhotoGridModel }) => (
  <PageFrame title="" name="处方照片" onBack={() => model.back()}>
    <ul className={styles.grid}>
      {model.args.photos.map((_, at) => (
        <li key={at}>
          <PrescriptionPhotoCell photos={model.args.photos} at={at} />
        </li>
      ))}
    </ul>
  </PageFrame>
)

export default pageModule(PrescriptionPhotoGridModel, PrescriptionPhotoGridPage)
