import { StyleSheet, View } from 'react-native'
import { t } from '#/localization/translation'
import { BottomSheet } from '#/ui/bottom-sheet'
import { gray10, gray50, gray80 } from '#/ui/colors'
import { MultiPageIcon, SinglePageIcon } from '#/ui/icons/later'
import { HorizontalLine } from '#/ui/layout'
import { Touchable } from '#/ui/touchable'
import { Headline5, Paragraph5 } from '#/ui/typography'

/** The values are sent to analytics. */
export enum SaveType {
  SinglePage = 'singlePage',
  MultiPage = 'multiPage',
}

interface ImageSaveTypeSelectBottomSheetModalProps {
  isOpen: boolean
  onRequestClose(): void
  handleSave(type: SaveType): void
}

export const ImageSaveTypeSelectBottomSheetModal = ({
  isOpen,
  onRequestClose,
  handleSave,
}: ImageSaveTypeSelectBottomSheetModalProps) => (
  <BottomSheet
    aria-label={t('SAVE_HOME_TABLE_ITEM_FEED_SCREEN_SAVE_AS_IMAGE_BUTTON_LABEL')}
    isOpen={isOpen}
    onRequestClose={onRequestClose}
    style={styles.sheet}
  >
    <Touchable onPress={() => handleSave(SaveType.SinglePage)} style={styles.choice}>
      <SinglePageIcon width={24} height={24} fillColor={gray80} />
      <Headline5 color={gray80}>
        {t('IMAGE_SAVE_TYPE_SELECT_BOTTOM_SHEET_MODAL_SINGLE_PAGE')}
      </Headline5>
    </Touchable>
    <HorizontalLine color={gray10} />
    <Touchable onPress={() => handleSave(SaveType.MultiPage)} style={styles.choice}>
      <MultiPageIcon width={24} height={24} fillColor={gray80} />
      <View style={styles.texts}>
        <Headline5 color={gray80}>
          {t('IMAGE_SAVE_TYPE_SELECT_BOTTOM_SHEET_MODAL_MULTI_PAGE')}
        </Headline5>
        <Paragraph5 color={gray50}>
          {t('IMAGE_SAVE_TYPE_SELECT_BOTTOM_SHEET_MODAL_MULTI_PAGE_DESCRIPTION')}
        </Paragraph5>
      </View>
    </Touchable>
  </BottomSheet>
)

const styles = StyleSheet.create({
  sheet: { paddingBottom: 66 },
  choice: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 20 },
  texts: { flexShrink: 1 },
})
