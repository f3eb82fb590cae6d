import { LocateFixed } from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { AppButton, SlimButton } from '../../ui/controls/buttons'
import { SettingsRow } from '../../ui/controls/SettingsRow'
import { SmallSwitch } from '../../ui/controls/SmallSwitch'
import { FormCard, FormRow } from '../../ui/forms/FormCard'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { useModel } from '../../ui/useModel'
import { regionDisplayText, regionNames } from './regionDisplayText'
import { ShippingAddressFormModel } from './ShippingAddressFormModel'
import styles from './ShippingAddressFormPage.module.css'

const HINT = '设置地区'
const prefixes = ['+86', '+20', '+21']

const ShippingAddressFormPage = ({ model }: { model: ShippingAddressFormModel }) => (
  <PageFrame
    title={model.isNew ? '新增收货地址' : '编辑收货地址'}
    onBack={() => model.back()}
    footer={<AppButton onClick={() => model.save()}>保存</AppButton>}
  >
    <ViewStateBody model={model} onRetry={() => model.load()}>
      {() => <AddressForm model={model} />}
    </ViewStateBody>
  </PageFrame>
)

function AddressForm({ model }: { model: ShippingAddressFormModel }) {
  const { entries, prefix, region } = useModel(model)
  const { name, phone, street, isDefault } = entries
  const regionText = region && regionDisplayText(region)
  return (
    <FormCard onSubmit={() => model.save()}>
      <FormRow label="收货人">
        <input
          autoComplete="name"
          placeholder="请填写真实姓名以免无法收货"
          value={name}
          onChange={({ target }) => model.set({ name: target.value })}
        />
      </FormRow>
      <FormRow label="手机号码">
        <select
          aria-label="国家区号"
          value={prefix}
          onChange={({ target }) => model.choosePrefix(target.value)}
        >
          {prefixes.map((one) => (
            <option key={one}>{one}</option>
          ))}
        </select>
        <input
          aria-label="手机号码"
          inputMode="tel"
          autoComplete="tel-national"
          placeholder="输入您的手机号"
          value={phone}
          onChange={({ target }) => model.set({ phone: target.value })}
        />
      </FormRow>
      <FormRow
        label="所在地址"
        beside={
          <SlimButton onClick={() => model.locate()}>
            <LocateFixed size={14} aria-hidden />
            定位
          </SlimButton>
        }
      >
        <button
          type="button"
          data-empty={!regionText}
          aria-label={`所在地址 ${regionText || HINT}`}
          onClick={() => model.chooseRegion()}
        >
          <span className={styles.region}>
            {region && regionText
              ? regionNames(region).map((name, at) => <span key={at}>{name}</span>)
              : HINT}
          </span>
        </button>
      </FormRow>
      <FormRow label="详细地址">
        <textarea
          autoComplete="street-address"
          placeholder="请输入您的详细地址"
          value={street}
          onChange={({ target }) => model.set({ street: target.value })}
        />
      </FormRow>
      <SettingsRow
        title="设置默认地址"
        trailing={
          <SmallSwitch
            label="设置默认地址"
            value={isDefault}
            onChange={(value) => model.set({ isDefault: value })}
          />
        }
      />
    </FormCard>
  )
}

export default pageModule(ShippingAddressFormModel, ShippingAddressFormPage)
