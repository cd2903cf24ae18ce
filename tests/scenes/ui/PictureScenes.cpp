/*
 * Shows the picture views: reef maps in two orientations, a sticker being placed, a crop window,
 * and a picker over a folder of files. `Map` and `Placing` feed the dynamic views, which call
 * `Use` and `Release` on them, and both pass these calls to a helper that holds their texture.
 * `Pictures` uses the gallery's stage, while `OwnPictures` makes its own because it needs a window
 * manager registered at start-up.
 */
#include "contracts/pictures/DynamicThumbnails.h"
#include "game/core/StartUp.h"
#include "platform/content/Content.h"
#include "platform/scene/World.h"
#include "platform/ui/Canvas.h"
#include "scenes/Scenes.h"
#include "scenes/Shapes.h"
#include "scenes/ui/Gallery.h"
#include "ui/flows/CropWindow.h"
#include "ui/flows/LocalDeviceMedia.h"
#include "ui/flows/PicturePicker.h"
#include "ui/pictures/HabitatMapUI.h"
#include "ui/pictures/PlaceStickersUI.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/windows/ModalWindow.h"
#include "ui/windows/ModalWindowManager.h"

#include <cmath>

namespace scenes {

using namespace kt7;
using tests::WidgetStage;

namespace {

platform::Texture* Load(const char* path) { return platform::World::Now().Content().Load<platform::Texture2D>(path); }

// The map of a reef. Positions refer to the picture as it is stored; the view turns and mirrors them with it.
class Map final : public DynamicThumbnailHabitatMapBase {
public:
    // The orientation is fixed here for the life of the map, so showing another one takes another
    // `Map`.
    explicit Map(IDynamicThumbnailUIStates state)
        : DynamicThumbnailHabitatMapBase({0.42f, 0.4f}, {0.6f, 1}, 0.4f, 84),
          state_(state),
          helper_(Load("test/map")) {}
    IDynamicThumbnailUIStates UIState() override { return state_; }
    int32_t MaxHintCount() override { return 50; }
    // Writes seven hints to the front of the span and returns how many it wrote. The span must
    // have room for at least seven; `MaxHintCount` promises no more than 50. Sine and cosine at
    // different rates scatter the dots yet give the same places on every run: hint 0 lies at (0.5,
    // 0.9), and all stay within 0.15 to 0.85 across and 0.1 to 0.9 along the other axis.
    int32_t PopulateCurrentHints(std::span<platform::Vector3> hints) override {
        for (int i = 0; i < 7; ++i)
            hints[static_cast<size_t>(i)] = {0.5f + 0.35f * std::sin(i * 2.4f), 0.5f + 0.4f * std::cos(i * 1.9f), 0};
        return 7;
    }
    void Use(IDynamicThumbnailIApplier& applier) override { helper_.Use(applier); }
    // Must go to the same helper as `Use`. The helper's answer about the texture is not needed
    // here.
    void Release(IDynamicThumbnailIApplier& applier) override {
        helper_.ReleaseWithReturningIfTheTextureIsNowUnused(applier);
    }

private:
    const IDynamicThumbnailUIStates state_;
    DynamicThumbnailHelper helper_;
};

// A sticker that stays as it was loaded. Moves, turns and zooms report success but change nothing,
// and the setters ignore their values, so the view can be shown without any placing logic behind
// it.
class Placing final : public IDynamicThumbnailPlaceStickers {
public:
    GetDynamicThumbnailUseCases UseCase() override { return GetDynamicThumbnailUseCases::PlaceStickers; }
    IDynamicThumbnailUIStates UIState() override { return IDynamicThumbnailUIStates::Default; }
    void Use(IDynamicThumbnailIApplier& applier) override { helper_.Use(applier); }
    void Release(IDynamicThumbnailIApplier& applier) override {
        helper_.ReleaseWithReturningIfTheTextureIsNowUnused(applier);
    }
    void SetPrototype(ILogicStickerPrototype*) override {}
    void SetFlipX(bool) override {}
    void SetFlipY(bool) override {}
    bool Move(const IMoveSpecification&) override { return true; }
    bool Rotate(const IRotateSpecification&) override { return true; }
    bool Zoom(const IZoomSpecification&) override { return true; }
    // There is no placement to hand out, so a caller must be ready for null.
    std::shared_ptr<IStickerPlacementData> GetPlacementData() override { return nullptr; }

private:
    // The texture is loaded while the object is being made, so a world must already be running.
    // `Pictures` opens its stage before it creates one.
    DynamicThumbnailHelper helper_{Load("test/butterflyfish")};
};

void Pictures() {
    WidgetStage& stage = OpenGallery();
    // Puts a view into a node that carries the place and size. The node returned is that outer
    // one, so callers look for the widget with `GetInChildren`.
    const auto open = [&stage](const char* view, float x, float y, float width,
                               float height) -> platform::SceneObject& {
        return stage.Lay(fmt::format(R"({{{}, "children": [{{"use": "ui/{}", "fill": [0, 0, 0, 0]}}]}})",
                                     At(x, y, width, height), view));
    };
    using enum IDynamicThumbnailUIStates;
    float x = 24;
    // The first map is shown as stored and with hints, the second turned and mirrored without
    // them.
    for (const auto& [state, hints] : {std::pair(Rotation0NoFlip, true), std::pair(Rotation90FlipX, false)}) {
        // The lambda keeps its own copy of `hints`, because the view may ask again after this
        // round of the loop has ended.
        open("pictures/HabitatMapUI", x, 20, 180, 180)
            .GetInChildren<DynamicThumbnailHabitatMapUIV2>()
            ->Reconfigure({std::make_shared<Map>(state), Fn([hints = hints] { return hints; })});
        // A map is 180 wide, so a step of 196 leaves a gap of 16 and puts the second one at x =
        // 220.
        x += 196;
    }
    open("pictures/PlaceStickersUI", 24, 214, 376, 310)
        .GetInChildren<DynamicThumbnailPlaceStickersV2UI>()
        ->Reconfigure(DynamicThumbnailCallbacks(std::make_shared<Placing>(), Fn([] { return true; })));
    CropWindowUI& crop = *open("flows/CropWindowUI", 416, 20, 520, 500).GetInChildren<CropWindowUI>();
    const auto nothing = ButtonEncapsulationV2Callbacks::None();
    // The title and both buttons are filled from here, as `Show` only takes the picture and a
    // number.
    crop.Title->Reconfigure(Say("Pick a picture"));
    crop.Cancel->Reconfigure(ButtonReplacementV2Callbacks(Say("Cancel"), nothing));
    crop.Accept->Reconfigure(ButtonReplacementV2Callbacks(Say("Okay"), nothing));
    crop.Show(Load("pictures/underwater"), 1.3f);
}

void OwnPictures() {
    Look({0, 0, -10}, {}, {0.03f, 0.2f, 0.35f, 1});
    // The services are registered in the callback given to `Make`, so that they are part of the
    // start-up and the stage's context can offer the window manager further down.
    WidgetStage& stage = WidgetStage::Make(SupportedLanguages::English, [](StartUp& startUp) {
        startUp.Use<IModalWindowManagerSettings>([] {
            // The canvas is looked up when the factory runs and not when it is registered. By then
            // one must exist, since the result is dereferenced.
            auto& root = *platform::World::Now().FindFirst<platform::Canvas>();
            return std::make_shared<ModalWindowManagerSettings>(&root);
        });
        startUp.Use<IModalWindowManager>([] { return std::make_shared<ModalWindowManager>(); });
    });
    const std::string folder = platform::World::Now().Settings().ContentFolder / "test";
    // The folder is searched once, before the window opens, and the picker receives the finished
    // list together with the folder.
    stage.UIContext().ModalWindowManager()->Show(std::make_shared<ModalWindow>(
        stage.UIContext(), ModalWindowTypes::None, "PicturePickerUI",
        PicturePicker{"Pick a picture", folder, LocalDeviceMedia::FindPictures(folder), {}}));
}

} // namespace

std::span<const TestScene> PictureScenes() {
    // Static, because the span that is returned refers to this array.
    static constexpr TestScene scenes[] = {
        {"OwnPictures", "files with their pictures, newest first; each picture whole", OwnPictures, 60, 1280, 720,
         false},
        {"Pictures",
         "the map as it is stored, and turned and mirrored; where the diver is, what he sees, hints as dots; a sticker "
         "being "
         "placed; a picture being cut, dim outside the frame",
         Pictures, 6, 1280, 720},
    };
    return scenes;
}

} // namespace scenes
