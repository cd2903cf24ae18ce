#pragma once

#include "core/enums/SupportedLanguages.h"
#include "scenes/Scenes.h"
#include "scenes/gfx/ShownCareer.h"

#include <optional>

namespace kt7 {
class UIManager;
}

namespace scenes {

// A career with its whole UI over the real engine, so that windows show real creatures and tanks. The player is in its
// first tank, which is small and furnished and has a few fish.
class ShownWindows {
public:
    // Starts a career at this level. After another scene with the same start, returns its career.
    static ShownWindows Begin(kt7::SupportedLanguages language = kt7::SupportedLanguages::English, int level = 1);
    static void CloseAll();
    static std::optional<kt7::SupportedLanguages>& ChosenLanguage(); // if set, replaces the language of all scenes

    kt7::GameReal& Game() const { return career_.Game(); }
    kt7::Aquarium& Tank() const; // the first one
    kt7::IUIContext& UIContext() const { return career_.UIContext(); }
    kt7::UIManager& UI() const;
    ShownCareer& Career() const { return career_; }

private:
    static ShownWindows Start(int level);
    explicit ShownWindows(ShownCareer& career) : career_(career) {}

    ShownCareer& career_;
};

// The start of scenes that call ShownWindows::Begin with this level, and change nothing in the game.
template <int Level>
inline constexpr SharedStart CareerAtLevel{ShownWindows::CloseAll};

} // namespace scenes
