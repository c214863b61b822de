import { StyleSheet, View } from 'react-native'
import { resourceRef } from '#/assets/resources'
import type { HomeTableItemInfo } from '#/domain/home-table/home-table-item'
import {
  getEffectiveTemplate,
  getValidRoutineRecordTemplates,
} from '#/domain/routines/routine-template-versioning'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { dismissOwn } from '#/services/modality'
import { navigateTo } from '#/services/navigation'
import { RoutineFormMode } from '#/services/route-params'
import { RouteName } from '#/services/routes'
import { useAppStore } from '#/store/hooks'
import { ContainButton } from '#/ui/buttons'
import { gray10, gray50, gray90, gray100, opacityGray40, routineGreen60, white } from '#/ui/colors'
import { Image } from '#/ui/image'
import { BaseModal, DialogCloseButton } from '#/ui/modals'
import { Body15Regular, Title16Bold, Title18Bold } from '#/ui/text-presets'

export const ALARM_NUDGE_KEY = 'HomeTablePanelAlarmNudgeModal'
const close = () => dismissOwn(ALARM_NUDGE_KEY)

const track = (cta: string) =>
  trackEvent({
    eventName: EventNames.press_modal_CTA,
    data: { ModalType: 'alarm nudge modal', CTA: cta },
  })

interface AlarmNudgeModalProps {
  info: HomeTableItemInfo
  /** Opens the form with the alarm switched on. */
  routedAlarmEnabled: boolean
}

/** Suggests an alarm for a routine that was just recorded. */
export function AlarmNudgeModal({ info, routedAlarmEnabled }: AlarmNudgeModalProps) {
  const store = useAppStore()
  const positive = t('HOME_TABLE_PANEL_ALARM_NUDGE_MODAL_POSITIVE_BUTTON_LABEL')
  const negative = t('HOME_TABLE_PANEL_ALARM_NUDGE_MODAL_NEGATIVE_BUTTON_LABEL')

  const openForm = () => {
    const { routine: routines, routineRecordTemplate: versions } = store.getState()
    const routine = routines.routines.find(({ id }) => id === info.id)
    const routineRecordTemplate = getEffectiveTemplate({
      allTemplates: getValidRoutineRecordTemplates(versions.routineRecordTemplates, info.id),
      selectedDate: info.date,
    })
    if (!routine || !routineRecordTemplate) return
    close()
    navigateTo(RouteName.RoutineForm, {
      routedRoutineFormMode: RoutineFormMode.Update,
      routedRoutineVariant: routine.variant,
      routine,
      routineRecordTemplate,
      routedAlarmEnabled,
    })
    track(positive)
  }

  return (
    <BaseModal maxWidth={280} overlayColor={opacityGray40} onRequestClose={close}>
      <View style={styles.content}>
        <Image
          source={resourceRef.current.pelkoCheckIcon3x}
          contentFit="contain"
          style={styles.mascot}
        />
        <Title18Bold color={gray100} textAlign="center">
          {t('HOME_TABLE_PANEL_ALARM_NUDGE_MODAL_TITLE')}
        </Title18Bold>
        <Body15Regular color={gray90} textAlign="center" style={styles.text}>
          {t('HOME_TABLE_PANEL_ALARM_NUDGE_MODAL_CONTENT')}
        </Body15Regular>
        <ContainButton fill background={routineGreen60} onPress={openForm}>
          <Title16Bold color={white}>{positive}</Title16Bold>
        </ContainButton>
        <ContainButton
          fill
          background={gray10}
          onPress={() => {
            close()
            track(negative)
          }}
          style={styles.later}
        >
          <Title16Bold color={gray50}>{negative}</Title16Bold>
        </ContainButton>
      </View>
      <DialogCloseButton size={30} onPress={close} />
    </BaseModal>
  )
}

const styles = StyleSheet.create({
  content: { alignItems: 'center', paddingTop: 30, paddingBottom: 20, paddingHorizontal: 20 },
  mascot: { width: 84, height: 72, marginBottom: 12 },
  text: { marginTop: 8, marginBottom: 20 },
  later: { marginTop: 8 },
})
