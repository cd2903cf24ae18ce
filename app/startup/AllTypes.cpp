#include "app/startup/AllTypes.h"

#include "core/ui/CoreTypes.h"
#include "engine/RegisterTypes.h"
#include "game/texts/PhraseCheck.h"
#include "ui/UiTypes.h"

namespace kt7 {

void RegisterAllTypes(platform::Content& content) {
    RegisterCoreTypes(content);
    AddPhraseCheck(content);
    Shoalcore::RegisterEngineTypes(content);
    RegisterUiTypes(content);
}

} // namespace kt7
