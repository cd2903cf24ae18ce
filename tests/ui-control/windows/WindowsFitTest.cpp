/*
 * Looks for layout faults in the windows that the openers show, in each language and on three
 * screen sizes. For each window, the controls must lie on the screen and be reachable by a tap in
 * their middle, and the texts must have room at a readable size. Faults are collected and reported
 * together, so one run names all it finds. The career is filled and its greeting windows are
 * closed first, since they would lie above the windows under test.
 */
#include "contracts/services/ICloudStoreManager.h"
#include "contracts/settings/IGlobalSettingsManager.h"
#include "contracts/windows/IModalWindowManager.h"
#include "core/managers/ManagerBase.h"
#include "core/ui/IUIContext.h"
#include "game/core/StartUp.h"
#include "game/modes/GameReal.h"
#include "game/settings/GameGlobalSettings.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Control.h"
#include "platform/ui/PointerEvents.h"
#include "platform/ui/Text.h"
#include "support/game/FullCareer.h"
#include "support/ui/AllOpeners.h"
#include "support/ui/CoveredTexts.h"
#include "support/ui/WindowedCareer.h"
#include "ui/manager/UIManager.h"
#include "ui/startup/SetupComponent.h"
#include "ui/windows/ModalWindowUIBase.h"

#include <gtest/gtest.h>

#include <set>
#include <string>

namespace kt7 {
namespace {

using platform::Control, platform::RectTransform, platform::SceneObject, platform::Text, platform::Vector2,
    platform::Vector3;

// Opens every window of a career that has everything, on a phone, a long phone and a tablet.
class EveryWindowFits : public testing::TestWithParam<platform::Vector2Int> {
protected:
    static Vector2 MiddleOf(const SceneObject& node) {
        const auto& rect = dynamic_cast<const RectTransform&>(node.Transform());
        return rect.PointToWorld(Vector3(rect.LocalRect().Center(), 0)).XY();
    }

    // The last view in the order of the scene is drawn above the others. Null means that no window
    // is open, and Check() then does nothing.
    ModalWindowUIBase* TopView() {
        const auto all = career.Canvas().GetAllInChildren<ModalWindowUIBase>(false);
        return all.empty() ? nullptr : all.back();
    }

    void Check(const std::string& where) {
        ModalWindowUIBase* const view = TopView();
        if (!view) return;
        const platform::Rect screen({}, Vector2(GetParam()));
        // A set, so that several controls with the same name and the same fault give one message.
        std::set<std::string> faults;
        for (const Control* const control : view->Owner().GetAllInChildren<Control>(false)) {
            const SceneObject& node = control->Owner();
            // Controls in a list may be scrolled out of view, and those that can't be used needn't
            // be reachable.
            if (!control->IsUsable() || tests::IsInList(node)) continue;
            // The name of the parent helps to tell apart buttons that are called the same.
            const std::string name = node.Transform().Parent()->Owner().Name() + "/" + node.Name();
            const Vector2 at = MiddleOf(node);
            // Asks what a tap would hit there. It must belong to the control; otherwise something
            // lies above it and takes the tap.
            const SceneObject* const hit = platform::UiEvents::Now().ObjectAt(at);
            if (!screen.Contains(at))
                faults.insert(name + " leaves the screen");
            else if (!hit || !hit->Transform().IsBelow(node.Transform()))
                faults.insert(name + " is covered by " + (hit ? hit->Name() : "nothing"));
        }
        for (const Text* const text : view->Owner().GetAllInChildren<Text>(false)) {
            // A text that may overflow sideways isn't bound to its box, so its room says nothing.
            if (text->String().empty() || text->HorizontalMode() == platform::HorizontalModes::Overflow) continue;
            const platform::TextLines& lines = text->Lines();
            // The size the text should have: the upper limit if it may shrink, or else its fixed
            // size. Two thirds of it are enough. With 30 wanted, 20 passes and 18 is too small;
            // the 0.01 allows for rounding.
            const float wanted = text->BestFit() ? static_cast<float>(text->BestFitMax()) : text->FontSize();
            if (lines.Lines.empty())
                faults.insert("\"" + text->String() + "\" has no room");
            else if (lines.Size < wanted * 2 / 3 - 0.01f)
                faults.insert("\"" + text->String() + "\" is too small");
        }
        faults.merge(tests::TextsBelowControls(view->Owner()));
        // ADD_FAILURE doesn't end the test, so the remaining windows and languages are still
        // checked.
        for (const std::string& fault : faults) ADD_FAILURE() << where << ": " << fault;
    }

    // Screen and safe area come from the test parameter, so each size gets a career of its own.
    tests::WindowedCareer career{{.Configure =
                                      [](StartUp& startUp) {
                                          startUp.Use<ICloudStoreManager>(
                                              [] { return std::make_shared<ManagerBase<ICloudStoreManager>>(); });
                                      },
                                  .Screen = GetParam(),
                                  .SafeArea = tests::SafeAreaOf(GetParam()),
                                  .Language = SupportedLanguages::English}};
};

TEST_P(EveryWindowFits, InEveryLanguage) {
    tests::StartFullCareer(career.stage);
    for (int i = 0; i < 8; ++i) { // greeting windows open first, one after the other
        career.Play(0.5, 20);
        career.Windows().CloseAllModalWindows();
    }
    const std::shared_ptr<GameReal> game = Hold(&career.stage.Game());
    const tests::OpenerPlaces at = tests::OpenerPlaces::InFullCareer(*game);
    for (const SupportedLanguages language : platform::EnumValues<SupportedLanguages>()) {
        // Set before the openers are made and called, so that each window is built with texts in
        // this language.
        career.stage.UIContext().GlobalSettingsManager()->GlobalSettings().SetLanguage(language);
        for (const tests::Opener& opener : tests::AllOpeners(career.UI(), at)) {
            career.Windows().CloseAllModalWindows();
            career.Frame();
            opener.Show();
            // Runs at least once to let the window open, then goes on while the waiting view is
            // active. Otherwise Check() could judge that view instead of the window.
            do career.Play(0.2, 20);
            while (career.Canvases().UI.PleaseWaitComputation->Owner().ActiveInHierarchy()); // while a place is built
            Check(opener.Name + std::string(" in ") + platform::EnumName(language));
        }
    }
}

// The ratios of width to height are 16:9, 20:9 and 4:3. The long one leaves the most width, the
// last one the most height.
INSTANTIATE_TEST_SUITE_P(Screens, EveryWindowFits,
                         testing::Values(platform::Vector2Int(960, 540), platform::Vector2Int(1200, 540),
                                         platform::Vector2Int(960, 720)));

} // namespace
} // namespace kt7
