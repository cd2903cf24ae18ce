#include "engine/animals/AnimalTypes.h"

#include "engine/animals/AnimalData.h"
#include "engine/animals/bigfish/BF_Target.h"
#include "engine/animals/bigfish/BigFishBodies.h"
#include "engine/animals/bigfish/BigFishLibrary.h"
#include "engine/animals/crabs/CrabBody.h"
#include "engine/animals/crabs/CrabFollowCamera.h"
#include "engine/animals/crabs/CrabLibrary.h"
#include "engine/animals/jellyfish/JE_Solver.h"
#include "engine/animals/jellyfish/JellyData.h"
#include "engine/animals/jellyfish/JellyLibrary.h"
#include "engine/animals/tetrapods/TetrapodBodies.h"
#include "engine/animals/tetrapods/TetrapodLibrary.h"
#include "platform/content/Content.h"

namespace Shoalcore {

void RegisterAnimalTypes(platform::Content& content) {
    content.AddType<AnimalAddrData>(true);
    AddMeshForm<CrabEngine::CrabBody>(content);
    content.AddType<CrabEngine::CrabData>();
    content.AddType<CrabEngine::CrabLibrary>();
    content.AddType<CrabEngine::CrabFollowCamera>();
    using namespace JellyEngine;
    content.AddType<JellyData>();
    content.AddType<JellyLibrary>();
    content.AddType<JE_Solver>();
    AddMeshForm<TetrapodEngine::NewtBody>(content);
    AddMeshForm<TetrapodEngine::TurtleBody>(content);
    content.AddType<TetrapodEngine::TetrapodData>();
    content.AddType<TetrapodEngine::TetrapodLibrary>();
    AddMeshForm<BigFishEngine::SharkBody>(content);
    AddMeshForm<BigFishEngine::OrcaBody>(content);
    AddMeshForm<BigFishEngine::DolphinBody>(content);
    AddMeshForm<BigFishEngine::HumpbackBody>(content);
    AddMeshForm<BigFishEngine::MosasaurBody>(content);
    AddMeshForm<BigFishEngine::MantaBody>(content);
    content.AddType<BigFishEngine::BigFishData>();
    content.AddType<BigFishEngine::BF_BloodTarget>();
    content.AddType<BigFishEngine::BigFishLibrary>();
}

} // namespace Shoalcore
