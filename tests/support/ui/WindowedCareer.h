#pragma once

#include "support/game/CareerStage.h"

#include <functional>
#include <string>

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
    kt7::PlainWindowUI* Top();       // the view of the topmost plain window; none: there is none
    std::string TopMessage();
    void Press(size_t button); // of the topmost window
    void PressBack();          // the device's key

    CareerStage stage;
};

} // namespace tests
