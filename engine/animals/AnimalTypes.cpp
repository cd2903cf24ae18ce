#include "engine/animals/AnimalTypes.h"

#include "engine/animals/AnimalData.h"
#include "engine/animals/jellyfish/JE_Solver.h"
#include "engine/animals/jellyfish/JellyData.h"
#include "engine/animals/jellyfish/JellyLibrary.h"
#include "platform/content/Content.h"
#include "platform/drawing/Sprite.h"
#include "platform/drawing/Texture.h"

namespace Shoalcore {

void RegisterAnimalTypes(platform::Content& content) {
    content.AddType<AnimalAddrData>(true);
    using namespace JellyEngine;
    content.AddType<JellyData>();
    content.AddType<JellyLibrary>();
    content.AddType<JE_Solver>();
}

} // namespace Shoalcore
