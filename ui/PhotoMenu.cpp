#include "ui/PhotoMenu.h"

#include "platform/ActionSheet.h"
#include "platform/CameraView.h"
#include "platform/NotificationCenter.h"
#include "platform/PhotoPicker.h"
#include "ui/Toast.h"

namespace {

constexpr auto hideNotice = "kHideImageViewController";

void pick(PhotoSource source, bool square, std::function<void(const QImage &)> chosen)
{
    if (source == PhotoSource::Camera && !hasCamera())
        return makeToastOnKeyWindow("设备不支持拍照");
    const auto picker = pickPhoto(source, square, std::move(chosen));
    NotificationCenter::shared().observe(picker, hideNotice,
                                         [picker = picker.get()](const std::any &) { picker->dismiss(); });
}

} // namespace

void choosePhoto(const PhotoChoice &choice, std::function<void(const QImage &)> chosen)
{
    const auto sheet = ActionSheet::show(
        choice.title, {"拍照", choice.library}, [square = choice.square, chosen = std::move(chosen)](int row) {
            pick(row == 0 ? PhotoSource::Camera : PhotoSource::Library, square, chosen);
        });
    NotificationCenter::shared().observe(sheet, hideNotice,
                                         [sheet = sheet.get()](const std::any &) { sheet->close(); });
}
