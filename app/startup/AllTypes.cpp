/*
 * Gathers the registrations of the separate layers in one call, so that they all end up in the
 * same Content.
 */
#include "app/startup/AllTypes.h"

#include "app/startup/GameComponent.h"
#include "core/ui/CoreTypes.h"
#include "engine/RegisterTypes.h"
#include "game/headless/GfxGameDummy.h"
#include "game/missions/MissionContent.h"
#include "game/texts/PhraseCheck.h"
#include "gfx/game/FixedPictures.h"
#include "gfx/game/KindNames.h"
#include "platform/content/ComponentFields.h"
#include "ui/UiTypes.h"

namespace kt7 {

void RegisterAllTypes(platform::Content& content) {
    RegisterCoreTypes(content);
    // This check and the next one receive functions, which supply the keys of kind names and a
    // headless career.
    AddPhraseCheck(content, &KeysOfKindNames);
    AddMissionCheck(content, &MakeHeadlessCareer);
    Shoalcore::RegisterEngineTypes(content);
    AddHabitatCheck(content);
    RegisterUiTypes(content);
    content.AddType<GameComponent>();
}

} // namespace kt7
