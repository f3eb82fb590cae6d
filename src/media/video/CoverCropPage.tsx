/*
 * Lets the user move and zoom a picture behind a frame of 7 to 4. The cropper keeps no position of
 * its own: it reports each change to the model, which hands the new crop and zoom back on the next
 * render. The area it reports in pixels goes to the model for the final cut.
 */
import Cropper from 'react-easy-crop'
import 'react-easy-crop/react-easy-crop.css'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { useModel } from '../../ui/useModel'
import { CoverCropModel } from './CoverCropModel'
import styles from './CoverCropPage.module.css'

function CoverCropPage({ model }: { model: CoverCropModel }) {
  // The result isn't needed, as the fields are read from the model itself, but nothing else here
  // ties the page to its changes.
  useModel(model)
  return (
    <PageFrame
      title="封面裁剪"
      bar="blue"
      background="#000"
      onBack={() => model.back()}
      actions={
        <button type="button" onClick={() => model.confirm()}>
          确定
        </button>
      }
      ownScroll
    >
      <div className={styles.picture}>
        <div className={styles.frame}>
          <Cropper
            image={model.address}
            aspect={7 / 4}
            objectFit="cover"
            crop={model.crop}
            zoom={model.zoom}
            onCropChange={(crop) => model.move(crop)}
            onZoomChange={(zoom) => model.setZoom(zoom)}
            onCropAreaChange={(_, area) => model.setArea(area)}
            mediaProps={{ onError: () => model.fail('not read') }}
            classes={{ containerClassName: styles.cropper }}
            disableAutomaticStylesInjection
          />
        </div>
      </div>
    </PageFrame>
  )
}

export default pageModule(CoverCropModel, CoverCropPage)
