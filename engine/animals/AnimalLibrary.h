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

// The species of one kind of animals, and who makes them. Record: the species; Assets: what it loads for a body.
template <class Record, class Assets, class Animal>
class AnimalLibrary : public platform::Component {
public:
    // Answers whether it takes the animal; none when it can't be made. Called exactly once.
    using LoadFinishedDelegate = std::function<bool(Animal*)>;

    std::vector<std::string> GetAllCreaturePrototypeIds() const {
        std::vector<std::string> ids;
        for (const Record* species : CatalogueOf<Record>()) ids.push_back(species->Name);
        return ids;
    }

    // For an object; once that is gone, the delegate hears of none. An animal that nobody takes is destroyed.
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

    // At once, for pictures: it stands still. None when it can't be made.
    Animal* CreateCreatureSync(const Record& species) {
        platform::AssetLoad<Assets> load = Begin(species);
        Assets* assets = load.Wait();
        return assets ? Create(species, *assets, std::move(load), false) : nullptr;
    }

protected:
    const Record* Find(std::string_view key) const { return platform::World::Now().Files().template Find<Record>(key); }

    virtual platform::AssetLoad<Assets> Begin(const Record& species) const = 0;
    // The animal keeps the load as long as it lives. Without simulation it does nothing by itself.
    virtual Animal* Create(const Record& species, Assets& assets, platform::AssetLoad<Assets> load,
                           bool isSimulated) = 0;
};

} // namespace Shoalcore
