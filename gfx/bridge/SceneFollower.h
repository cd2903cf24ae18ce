#pragma once

#include "core/callbacks/CallbackTarget.h"

#include <cstdint>
#include <memory>

namespace kt7 {

enum class GameGfxDisplayModes : int32_t;
enum class GameLightingModes : int32_t;
enum class GameUIModes : int32_t;
enum class IGfxDecorationGfxSelectionEditMode : int32_t;
class ConnectionToGfx;
class IConnectionFromGfx;
class IGfxScene;
class ILogicCreature;
class ILogicDecoration;

// Observes the player's options, the current screen, selections and skills, and applies each change to the scene.
class SceneFollower : public CallbackTarget {
public:
    SceneFollower(const ConnectionToGfx& graphics, IConnectionFromGfx& connection);

    void ApplyOptions();
    void ApplyUIMode(); // applies the current screen's mode to the shown tank

private:
    void OnUIModeChanged(GameUIModes mode);
    void OnGfxDisplayModeChanged(GameGfxDisplayModes mode);
    void OnLightingModeChanged(GameLightingModes mode);
    void OnSelectedCreatureChanged(const std::weak_ptr<ILogicCreature>& selected);
    void OnSelectedDecorationChanged(const std::weak_ptr<ILogicDecoration>& selected);
    void OnDecorationSelectionEditModeChanged(IGfxDecorationGfxSelectionEditMode mode);
    void OnRequiresBackgroundRenderingChanged(bool required);
    void OnDiverFasterSwimMultiplierChanged(float factor);

    const ConnectionToGfx& graphics_;
    IConnectionFromGfx& connection_;
    IGfxScene& scene_;
};

} // namespace kt7
