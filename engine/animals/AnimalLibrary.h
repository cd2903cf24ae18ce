#pragma once

#include "engine/base/CatalogueRecord.h"
#include "engine/base/EngineObjects.h"
#include "platform/content/Assets.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace Shoalcore {

// Loads and creates animals of one type, such as crabs. A `Record` describes a species; `Assets` is what must be loaded
// for a body.
template <class Record, class Assets, class Animal>
class AnimalLibrary : public platform::Component {
public:
    // Receives the result of CreateCreature. Returns true to keep the animal; otherwise the library destroys it. Called
    // once, unless the library is destroyed before.
    using LoadFinishedDelegate = std::function<bool(Animal*)>;

    std::vector<std::string> GetAllCreaturePrototypeIds() const {
        std::vector<std::string> ids;
        for (const Record* species : CatalogueOf<Record>()) ids.push_back(species->Name);
        return ids;
    }

    // Creates an animal for `wantedBy` and passes it to `finished`. Passes null if that fails or if `wantedBy` has been
    // destroyed meanwhile.
    void CreateCreature(const Record& species, platform::Object& wantedBy, LoadFinishedDelegate finished) {
        const auto wait = [](AnimalLibrary* library, const Record* wanted, platform::Ref<platform::Object> taker,
                             LoadFinishedDelegate done) -> platform::Routine {
            const platform::AssetLoad<Assets> load = library->Begin(*wanted);
            co_await platform::Until{[&load] { return !load.Running(); }};
            Assets* assets = load.Get();
            Animal* made = taker && assets ? library->Create(*wanted, *assets, load.Share(), true) : nullptr;
            const platform::Ref<platform::SceneObject> object = made ? &made->Owner() : nullptr;
            if (!done(made) && object) DestroyEngineObject(object.Get());
        };
        StartRoutine(wait(this, &species, &wantedBy, std::move(finished)));
    }

    // Loads and creates an animal at once, for a picture, or returns null if that fails. The animal doesn't move.
    Animal* CreateCreatureSync(const Record& species) {
        platform::AssetLoad<Assets> load = Begin(species);
        Assets* assets = load.Wait();
        return assets ? Create(species, *assets, std::move(load), false) : nullptr;
    }

protected:
    const Record* Find(std::string_view key) const {
        return platform::World::Now().Content().template Find<Record>(key);
    }

    virtual platform::AssetLoad<Assets> Begin(const Record& species) const = 0;
    // The assets stay in memory as long as `load` exists. An animal that isn't simulated never moves.
    virtual Animal* Create(const Record& species, Assets& assets, platform::AssetLoad<Assets> load,
                           bool isSimulated) = 0;
};

} // namespace Shoalcore
