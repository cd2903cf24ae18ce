#pragma once

#include "core/persistence/AllowedLength.h"
#include "core/results/Result.h"
#include "platform/scene/Ref.h"

namespace platform {
class Mesh;
}

namespace kt7 {

class IPersistableLoadHelper;
class IPersistableSaveHelper;

// A mesh of the engine layer as bytes, with its raw coordinates. Nothing uses it so far.
struct MeshSerializer {
    // Of every list of vertices, bones and poses.
    static constexpr AllowedLength MAX_ARRAY_LENGTH = 1 << 20;

    static Result<> Serialize(const platform::Mesh& mesh, IPersistableSaveHelper& helper);
    // A new mesh, which belongs to the caller.
    static Result<platform::Ref<platform::Mesh>> Deserialize(IPersistableLoadHelper& helper);
};

} // namespace kt7
