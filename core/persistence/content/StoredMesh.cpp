#include "core/persistence/content/StoredMesh.h"

#include "core/persistence/content/MeshSerializer.h"
#include "core/results/Failures.h"
#include "platform/drawing/Mesh.h"

namespace kt7 {

void StoredMesh::Save(IPersistableSaveHelper& helper, PersistenceSystems) const {
    if (!Mesh) throw NullArgumentException("no mesh to save");
    const Result<> saved = MeshSerializer::Serialize(*Mesh, helper);
    if (!saved.Success()) saved.Exception().Rethrow();
}

void StoredMesh::Load(IPersistableLoadHelper& helper, PersistenceSystems, const std::any&) {
    const Result<platform::Ref<platform::Mesh>> loaded = MeshSerializer::Deserialize(helper);
    if (!loaded.Success()) loaded.Exception().Rethrow();
    Mesh = loaded.Value();
}

} // namespace kt7
