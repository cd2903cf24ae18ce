#pragma once

#include "engine/contract/items/ScatteredSphere.h"
#include "engine/contract/items/SpotlightData.h"
#include "engine/contract/tank/PendingLoads.h"
#include "platform/maths/Quaternion.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Shoalcore {

class IAquarium;
class IBackground3D;
class IConnectorBackground3D;
class IConnectorDecoration;
class IDecoration;
class IGravel;
class ILamp;
class ISpot;
struct AutoAquaGravelData;
struct GravelData;

struct NewDecoration {
    std::string identifier; // name of its kind
    int32_t seed = 0;
    float size = 10; // cm
    std::optional<platform::Vector3> position;
    std::optional<platform::Quaternion> rotation = {};
    IAquarium* aquarium = nullptr;                   // it is added to this tank once it has loaded
    const ScatteredPersistData* scattered = nullptr; // carpets on it
    IConnectorDecoration* gfxDecoration = nullptr;
};

struct NewGravel {
    const GravelData *gravelDataA = nullptr, *gravelDataB = nullptr;
    int32_t seed = 0;
    const ScatteredPersistData* scattered = nullptr;
    const AutoAquaGravelData* recipe = nullptr; // for the ground of a habitat
};

struct NewBackground3D {
    std::string identifier;
    int32_t seed = 0;
    const ScatteredPersistData* scattered = nullptr;
    IConnectorBackground3D* connector = nullptr;
};

// Creates the things in tanks. Those that take a LoadTicket load in the background; the ticket is done when they have
// loaded or failed.
class IItemMaker {
public:
    virtual ~IItemMaker();

    // Returns null if there is no such kind of decoration, or if the decoration has failed to load at once.
    virtual IDecoration* CreateDecoration(const NewDecoration& wanted, LoadTicket ticket = {}) = 0;
    virtual bool IsPlant(std::string_view identifier) const = 0;
    virtual IGravel* CreateGravel(IAquarium& aquarium, const NewGravel& wanted, LoadTicket ticket = {}) = 0;
    virtual IBackground3D* CreateBackground3D(IAquarium& aquarium, const NewBackground3D& wanted,
                                              LoadTicket ticket = {}) = 0;
    virtual ILamp* CreateMainLamp(IAquarium& aquarium) = 0;
    virtual ISpot* CreateSpot(IAquarium& aquarium, const SpotlightData& data) = 0;
};

} // namespace Shoalcore
