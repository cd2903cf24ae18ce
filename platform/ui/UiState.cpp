#include "platform/ui/UiState.h"

#include "platform/input/Input.h"
#include "platform/scene/World.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/ScrollArea.h"
#include "platform/ui/Signal.h"
#include "platform/ui/UiParticles.h"

#include <algorithm>

namespace platform {

UiState& UiState::Now() { return World::Now().Service<UiState>(); }

Vector2Int UiState::ScreenSize() {
    const Vector2Int size = Input::Now().Screen().Size;
    return {std::max(size.x, 1), std::max(size.y, 1)};
}

void UiState::FitCanvases() {
    const std::vector<Canvas*> all = Canvases;
    for (Canvas* canvas : all) canvas->FitScreen();
}

void UiState::RunMovements() {
    const float seconds = world_.Time().FrameSeconds();
    std::vector<Ref<ScrollArea>> areas(ScrollAreas.begin(), ScrollAreas.end());
    for (const Ref<ScrollArea>& area : areas) {
        if (!area || !area->IsOn()) continue;
        try {
            area->Move(seconds);
        } catch (...) {
            detail::ReportListener();
        }
    }
    std::vector<Ref<UiParticles>> emitters(Emitters.begin(), Emitters.end());
    for (const Ref<UiParticles>& emitter : emitters)
        if (emitter) emitter->Advance(seconds);
}

} // namespace platform
