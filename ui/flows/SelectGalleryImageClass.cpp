#include "ui/flows/SelectGalleryImageClass.h"

#include "contracts/texts/ILidManager.h"
#include "core/callbacks/Guard.h"
#include "core/persistence/files/FileLayer.h"
#include "platform/drawing/Pictures.h"
#include "platform/drawing/Texture.h"
#include "ui/flows/OwnedPicture.h"

#include <optional>

namespace kt7 {

using Results = LoadGalleryImageResultResults;

SelectGalleryImageClass::SelectGalleryImageClass(const FlowContext& context, Action<LoadGalleryImageResult> onResult)
    : Flow(context, {Results::ErrorUnknown, {}, nullptr}, std::move(onResult)) {}

void SelectGalleryImageClass::Begin() {
    ILidManager& texts = *Context().Ui.LidManager();
    static_cast<void>(Media());
    AskPermission(Context(), IDeviceMediaAccesses::ReadPictures, texts.BackgroundExternalTexturePermissionsDenied(),
                  texts.BackgroundExternalTexturePermissionsAsking(), Step([this](bool granted) {
                      if (granted)
                          Pick();
                      else
                          End({Results::ErrorNoPermission, {}, nullptr});
                  }));
}

void SelectGalleryImageClass::Pick() {
    const std::string title = Context().Ui.LidManager()->BackgroundExternalTextureDialogTitleAndroid()->Value();
    Media().PickPicture(title, Step([this](const std::string& path) {
                            if (path.empty())
                                End({Results::Cancelled, {}, nullptr});
                            else if (!IsCancelled())
                                Load(path);
                        }));
}

void SelectGalleryImageClass::CancelAdditionalCode() { Media().StopLookingForPictures(); }

// Reads the file on another thread, since photos are large.
void SelectGalleryImageClass::Load(const std::string& path) {
    struct Loaded {
        bool Exists = false;
        std::optional<platform::Picture> Picture;
    };
    const auto loaded = std::make_shared<Loaded>();
    const Action<> show = Step([this, path, loaded] {
        if (!loaded->Exists) return End({Results::ErrorFileNotFound, path, nullptr});
        if (!loaded->Picture) return End({Results::ErrorFileCannotBeRead, path, nullptr});
        End({Results::Success, path, OwnedPicture(std::move(*loaded->Picture))});
    });
    Context().Ui.ThreadingManager()->ExecuteAsync(Fn([path, loaded] {
                                                      Guarded("reading a picture of the player", [&] {
                                                          loaded->Exists = SystemFiles().Exists(path);
                                                          if (loaded->Exists)
                                                              loaded->Picture = ReadPhoto(path, LongestSide);
                                                      });
                                                  }),
                                                  show);
}

} // namespace kt7
