#pragma once

#include "platform/ui/Image.h"
#include "platform/ui/PointerEvents.h"
#include "ui/lists/Scroller.h"
#include "ui/windows/ModalWindowUIBase.h"

#include <memory>
#include <string>
#include <vector>

namespace kt7 {

class ModalWindowPopupCommonUIV2;

// The content of a row in the PicturePicker: a picture file. Its thumbnail is read when the row is first shown.
class PictureFileModel final : public ScrollModelBase {
public:
    PictureFileModel(std::string path, const Action<std::string>& onChosen)
        : Path(std::move(path)), OnChosen(onChosen) {}

    const std::string Path;
    const Action<std::string> OnChosen;
    std::shared_ptr<platform::Texture2D> Small; // the thumbnail; null until it has been read
    Action<> OnRead;                            // called when `Small` has been read; set by the row that shows the file

    std::string Name() const;
    void ReadIfNeeded(const IUIContext& uiContext);

    bool UseToRememberScrollPosition() const override { return true; }
    bool ConsiderSameUnderlyingModel(const ScrollModelBase* other) const override;
    Ptr DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const override;

private:
    bool isReading_ = false;
};

class PicturePickerParams;

class PictureFileUI final : public ScrollViewOf<PictureFileModel, PicturePickerParams>, public platform::PointerClick {
public:
    platform::Ref<platform::RawImage> Picture;
    platform::Ref<TextReplacementV2> Name;

    void OnPointerClick(const platform::PointerEvent&) override;
    static void Describe(platform::Fields<PictureFileUI>& fields);

protected:
    void ShowModel(PictureFileModel& model) override;

private:
    void ShowPicture();

    std::shared_ptr<PictureFileModel> shown_;
};

class PicturePickerParams final : public ScrollParamsBase {
public:
    platform::Ref<PictureFileUI> Row;
    std::vector<ScrollRowKind> RowKinds() const override { return {ScrollRowKind::Of<PictureFileModel>(Row)}; }
    static void Describe(platform::Fields<PicturePickerParams>& fields);
};

class PicturePickerList final : public Scroller<PicturePickerParams> {};

// Data for the window in which the player chooses a picture file. `OnPicked` gets its path, or "" if he chooses none.
struct PicturePicker {
    std::string Title, Folder;
    std::vector<std::string> Files;
    Action<std::string> OnPicked;
};

class PicturePickerUI final : public ModalWindowUI<PicturePicker> {
public:
    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<TextReplacementV2> Folder;
    platform::Ref<PicturePickerList> List;
    static void Describe(platform::Fields<PicturePickerUI>& fields);

protected:
    void Configure() override;
    void OnCloseOnly() override { Action<std::string>(Given().OnPicked)({}); }

private:
    void Choose(const std::string& path);
};

} // namespace kt7
