import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { PillTextButton } from '../../ui/controls/buttons'
import { SettingsGroup, SettingsRow } from '../../ui/controls/SettingsRow'
import { SmallSwitch } from '../../ui/controls/SmallSwitch'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { useModel } from '../../ui/useModel'
import { EditPlanModel } from './EditPlanModel'
import styles from './EditPlanPage.module.css'

function EditPlanPage({ model }: { model: EditPlanModel }) {
  const { record } = useModel(model.plan)
  return (
    <PageFrame
      title="编辑计划"
      onBack={() => model.back()}
      actions={
        <button type="button" disabled={!record} onClick={() => model.save()}>
          保存
        </button>
      }
    >
      <ViewStateBody model={model.plan} onRetry={() => model.plan.load()}>
        {() => (
          <div className={styles.page}>
            {model.tasks.map((task, at) => (
              <SettingsGroup key={at}>
                <div className={styles.name} data-on={task.status === 1}>
                  <h2>{task.plan_name}</h2>
                  <PillTextButton onClick={() => model.toggle(at)}>
                    {task.status === 1 ? '禁用此项' : '启用此项'}
                  </PillTextButton>
                </div>
                <SettingsRow
                  title="每日目标"
                  text={task.targetText}
                  divider
                  onClick={() => model.chooseTarget(at)}
                />
                <SettingsRow
                  title="开启提醒"
                  divider
                  trailing={
                    <SmallSwitch
                      label={`${task.plan_name} 开启提醒`}
                      value={task.daily_reminder_status === 1}
                      onChange={(isOn) => model.switchReminder(at, isOn)}
                    />
                  }
                />
                <SettingsRow
                  title="提醒时间"
                  text={task.daily_reminder_time}
                  onClick={() => model.chooseTime(at)}
                />
              </SettingsGroup>
            ))}
          </div>
        )}
      </ViewStateBody>
    </PageFrame>
  )
}

export default pageModule(EditPlanModel, EditPlanPage)
