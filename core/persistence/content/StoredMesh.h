#pragma once

#include "core/persistence/PersistableBase.h"
#include "platform/scene/Ref.h"

namespace platform {
class Mesh;
}

namespace kt7 {

// A mesh as a record of its own. The record never destroys the mesh: whoever loads it must do so.
class StoredMesh final : public PersistableBase {
public:
    StoredMesh() = default;
    explicit StoredMesh(platform::Ref<platform::Mesh> mesh) : Mesh(std::move(mesh)) {}

    platform::Ref<platform::Mesh> Mesh;

    bool SupportsAsyncExecution() const override { return false; }
    ErrorUseCases ErrorUseCase() const override { return ErrorUseCases::MeshStorage; }

protected:
    void Save(IPersistableSaveHelper& helper, PersistenceSystems targetSystem) const override;
    void Load(IPersistableLoadHelper& helper, PersistenceSystems sourceSystem, const std::any& parameter) override;
};

} // namespace kt7
