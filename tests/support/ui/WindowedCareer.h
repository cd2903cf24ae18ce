#pragma once

#include "support/game/CareerStage.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace kt7 {
class IModalWindowManager;
class PlainWindowUI;
class UIManager;
} // namespace kt7

namespace tests {

// A career with the real UI manager and windows, which are plain ones. Its main menu is open.
class WindowedCareer {
public:
    explicit WindowedCareer(const std::string& contentFolder, const std::function<void(kt7::StartUp&)>& configure = {});

    ~WindowedCareer();

    void Frame();
    kt7::UIManager& UI();
    kt7::IModalWindowManager& Windows();
    platform::SceneObject& Canvas(); // of the windows
    kt7::PlainWindowUI* Top();       // the view of the topmost dialog; none: there is none
    std::string TopMessage();
    void Press(size_t button); // of the topmost dialog
    // What can be chosen in the topmost window: its buttons, cards or tiles, by their names.
    std::vector<std::string> Choices();
    void Choose(std::string_view beginning); // throws when there is none
    void PressBack();                        // the device's key

    CareerStage stage;
};

} // namespace tests
