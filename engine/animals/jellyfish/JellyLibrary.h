#pragma once

#include "engine/animals/jellyfish/JellyBody.h"
#include "platform/content/Assets.h"
#include "platform/drawing/Material.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace JellyEngine {

class Jelly;
struct JellyData;

// The species of jellyfish, and who makes them.
class JellyLibrary : public platform::Component {
public:
    // Answers whether it takes the animal; none when it can't be made. Called exactly once.
    using LoadFinishedDelegate = std::function<bool(Jelly*)>;

    const JellyData* GetJellyData(std::string_view key) const;
    std::vector<std::string> GetAllCreaturePrototypeIds() const;
    // For an object; once that is gone, the delegate hears of none. An animal that nobody takes is destroyed.
    void CreateCreature(const JellyData& data, platform::Object& wantedBy, LoadFinishedDelegate finished);
    Jelly* CreateCreatureSync(const JellyData& data); // for pictures: it doesn't move

    void OnDestroyed() override;
    static void Describe(platform::Fields<JellyLibrary>& f);

private:
    Jelly* Create(const JellyData& data, bool isSimulated);

    platform::Asset<platform::Material> material_;
    JellyBody body_;
    platform::Ref<platform::Mesh> skin_; // of them all; made for the first
};

} // namespace JellyEngine
