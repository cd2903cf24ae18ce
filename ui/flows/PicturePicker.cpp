#include "ui/flows/PicturePicker.h"

#include "contracts/texts/ILidManager.h"
#include "core/callbacks/Guard.h"
#include "core/texts/IString.h"
#include "core/threading/IThreadingManager.h"
#include "platform/content/ComponentFields.h"
#include "ui/flows/CropWindow.h"
#include "ui/flows/OwnedPicture.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/windows/WindowFrames.h"

#include <filesystem>
#include <optional>

namespace kt7 {

namespace {

constexpr int SmallSide = 192; // longest side of a thumbnail in pixels

} // namespace

std::string PictureFileModel::Name() const { return std::filesystem::path(Path).filename().string(); }

bool PictureFileModel::ConsiderSameUnderlyingModel(const ScrollModelBase* other) const {
    const auto* const same = dynamic_cast<const PictureFileModel*>(other);
    return same && same->Path == Path;
}
ScrollModelBase::Ptr PictureFileModel::DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const {
    return std::make_shared<PictureFileModel>(Path, Action<std::string>());
}

void PictureFileModel::ReadIfNeeded(const IUIContext& uiContext) {
    if (std::exchange(isReading_, true)) return;
    const auto read = std::make_shared<std::optional<platform::Picture>>();
    uiContext.ThreadingManager()->ExecuteAsync(Fn([self = Watch(this), path = Path, read] {
                                                   if (self.expired()) return; // the list is closed
                                                   Guarded("reading a small picture",
                                                           [&] { *read = ReadPhoto(path, SmallSide); });
                                               }),
                                               Fn([self = Watch(this), read] {
                                                   const auto model = self.lock();
                                                   if (!model || !*read) return;
                                                   model->Small = OwnedPicture(std::move(**read));
                                                   model->OnRead();
                                               }));
}

void PictureFileUI::Describe(platform::Fields<PictureFileUI>& fields) {
    fields("Picture", &PictureFileUI::Picture);
    fields("Name", &PictureFileUI::Name);
}

void PictureFileUI::ShowModel(PictureFileModel& model) {
    if (shown_) shown_->OnRead = {};
    shown_ = Hold(&model);
    Name->Reconfigure(AsDirectString(model.Name()));
    model.OnRead = Fn([row = platform::Ref<PictureFileUI>(this)] {
        if (row) row->ShowPicture();
    });
    ShowPicture();
    model.ReadIfNeeded(*UIContext());
}

// Shows the thumbnail as large as its place permits, or nothing while it isn't read yet.
void PictureFileUI::ShowPicture() {
    const platform::Texture2D* const small = shown_->Small.get();
    Picture->Owner().SetActive(small != nullptr);
    if (!small) return;
    Picture->SetShown(shown_->Small.get());
    auto& rect = *Picture->Owner().Get<platform::RectTransform>();
    const platform::Vector2 room = dynamic_cast<platform::RectTransform&>(*rect.Parent()).Size();
    const platform::Vector2 size(static_cast<float>(small->Width()), static_cast<float>(small->Height()));
    rect.SetSizeDelta(size * std::min(room.x / size.x, room.y / size.y));
}

void PictureFileUI::OnPointerClick(const platform::PointerEvent&) {
    if (shown_) Action<std::string>(shown_->OnChosen)(shown_->Path);
}

void PicturePickerParams::Describe(platform::Fields<PicturePickerParams>& fields) {
    fields.Base<ScrollParamsBase>();
    fields("Row", &PicturePickerParams::Row).Mark("Template");
}

void PicturePickerUI::Describe(platform::Fields<PicturePickerUI>& fields) {
    fields("Commons", &PicturePickerUI::Commons);
    fields("Folder", &PicturePickerUI::Folder);
    fields("List", &PicturePickerUI::List);
}

void PicturePickerUI::Configure() {
    Commons->Configure(Closer(), AsDirectString(Given().Title));
    Folder->Reconfigure(AsDirectString(Given().Folder));
    List->Params.TextNoItemsDerived()->Reconfigure(Texts().GetLocalizedString("window.pictures.empty"));
    if (!List->Data.empty()) return; // called again: only the language has changed
    for (const std::string& file : Given().Files)
        List->Data.push_back(std::make_shared<PictureFileModel>(file, Bind<&PicturePickerUI::Choose>(this)));
    List->NotifyListChangedExternally();
    ListenToBackKey(*UIContext(), *this, Fn(this, [this] { static_cast<void>(OnBackKeyPressed()); }));
}

void PicturePickerUI::Choose(const std::string& path) {
    const std::string chosen = path; // a copy: `path` belongs to a row, which is destroyed with the window
    const auto tell = Given().OnPicked;
    if (Close()) tell(chosen);
}

} // namespace kt7
