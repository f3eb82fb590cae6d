import { SquarePen, Trash2 } from 'lucide-react'
import { apiDelete } from '../../api'
import { openPage } from '../../navigation/navigator'
import { PageModel, pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import cards from '../../ui/card.module.css'
import { AppButton, SlimButton } from '../../ui/controls/buttons'
import { SmallTag } from '../../ui/controls/SmallTag'
import { showAppDialog } from '../../ui/overlays/appDialog'
import { whileLoading } from '../../ui/overlays/loading'
import { showToast } from '../../ui/overlays/toast'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { ShippingAddressFormPage, type ShippingAddressListArgs } from '../pages'
import { Addresses, type ListedAddress } from './Addresses'
import { AddressText } from './AddressText'
import styles from './ShippingAddressListPage.module.css'

class ShippingAddressListModel extends PageModel<ShippingAddressListArgs, number> {
  readonly addresses = this.part(new Addresses())

  override start() {
    this.addresses.load()
  }

  /** One may have been changed. */
  override uncovered() {
    this.addresses.refresh()
  }

  edit(id?: number) {
    openPage(ShippingAddressFormPage, { id })
  }

  delete({ id }: ListedAddress) {
    showAppDialog({
      title: '确认删除该地址吗',
      buttonMode: 2,
      confirmText: '确定',
      barrierDismissible: false,
      onConfirm: (dialog) =>
        this.once(async () => {
          try {
            const reply = await whileLoading(async () => {
              const answer = await apiDelete('veridaza/address/deladdress', { id })
              // Whatever it says: an address can be gone although the answer got lost.
              this.addresses.refresh()
              return answer
            })
            showToast(reply.ok ? '删除成功' : '删除失败')
          } finally {
            // Also for who doesn't wait: the address goes all the same, and can't be deleted twice.
            dialog.close()
          }
        }),
    })
  }
}

const ShippingAddressListPage = ({ model }: { model: ShippingAddressListModel }) => (
  <PageFrame
    title="收货地址管理"
    onBack={() => model.back()}
    footer={<AppButton onClick={() => model.edit()}>新建收货地址</AppButton>}
  >
    <ViewStateBody model={model.addresses} onRetry={() => model.addresses.load()}>
      {() => (
        <ul className={cards.cards}>
          {model.addresses.items.map((address) => (
            <AddressCard key={address.id} model={model} address={address} />
          ))}
        </ul>
      )}
    </ViewStateBody>
  </PageFrame>
)

function AddressCard({ model, address }: { model: ShippingAddressListModel; address: ListedAddress }) {
  return (
    <li className={styles.card}>
      {model.args.chooses && (
        <button
          type="button"
          className={styles.open}
          aria-label="选择此地址"
          onClick={() => model.close(address.id)}
        />
      )}
      <AddressText address={address} isListed />
      <p className={styles.actions}>
        {address.checked === 1 && <SmallTag title="默认" />}
        <SlimButton onClick={() => model.edit(address.id)}>
          <SquarePen size={14} aria-hidden />
          编辑
        </SlimButton>
        <SlimButton onClick={() => model.delete(address)}>
          <Trash2 size={14} aria-hidden />
          删除
        </SlimButton>
      </p>
    </li>
  )
}

export default pageModule(ShippingAddressListModel, ShippingAddressListPage)
