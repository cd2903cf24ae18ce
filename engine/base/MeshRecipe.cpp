#include "engine/base/MeshRecipe.h"

#include "platform/scene/World.h"

#include <map>
#include <memory>
#include <stdexcept>

using namespace platform;

namespace Shoalcore {
namespace {

using Forms = std::map<std::string, detail::ReadForm, std::less<>>;

PlainMesh ReadRecipe(const AssetFile& file, Content& content, const Forms& forms) {
    const Json json = Json::Parse({reinterpret_cast<const char*>(file.Bytes.data()), file.Bytes.size()});
    const Json* name = json.Find("form");
    if (!name || !name->AsText()) throw std::runtime_error("form is missing");
    const auto form = forms.find(*name->AsText());
    if (form == forms.end()) throw std::runtime_error("there is no form \"" + *name->AsText() + "\"");
    FieldReader reader(content);
    PlainMesh mesh = form->second(json, reader);
    if (reader.Failed()) throw std::runtime_error(reader.Errors().front());
    return mesh;
}

// The registered forms, which generate meshes (see MeshRecipe.h). The constructor makes .mesh files loadable.
struct MeshForms {
    explicit MeshForms(World& world) {
        Content& content = world.Content();
        const auto read = [&content, forms = Known](const AssetFile& file) {
            return ReadRecipe(file, content, *forms);
        };
        content.AddKind<RecipeMesh, PlainMesh>({".mesh"}, read, [](PlainMesh& plain) {
            auto made = std::make_unique<RecipeMesh>();
            made->Drawn = plain.ToMesh();
            made->Hulls = std::move(plain.Hulls);
            made->Bones = std::move(plain.Bones);
            return made.release();
        });
        content.AddKind<Mesh, PlainMesh>({".mesh"}, read,
                                         [](PlainMesh& plain) -> Mesh* { return plain.ToMesh().Get(); });
    }

    std::shared_ptr<Forms> Known = std::make_shared<Forms>();
};

} // namespace

RecipeMesh::~RecipeMesh() { Destroy(Drawn.Get()); }

Ref<Mesh> PlainMesh::ToMesh() const {
    const Ref<Mesh> mesh = New<Mesh>();
    if (Positions.size() > 65536) mesh->SetIndices(IndexFormat::Bits32);
    mesh->SetPositions(Positions);
    if (!Normals.empty()) mesh->SetNormals(Normals);
    if (!Uvs.empty()) mesh->SetUvs(0, std::span<const Vector4>(Uvs));
    if (!FlatUvs.empty()) mesh->SetUvs(0, std::span<const Vector2>(FlatUvs));
    if (!Tangents.empty()) mesh->SetTangents(Tangents);
    if (!Colors.empty()) mesh->SetColors(Colors);
    if (!BoneWeights.empty()) {
        mesh->SetBoneWeights(BoneWeights);
        mesh->SetBindPoses(BindPoses);
    }
    mesh->SetSubMeshCount(static_cast<int>(Triangles.size()));
    for (size_t i = 0; i < Triangles.size(); ++i) mesh->SetTriangles(Triangles[i], static_cast<int>(i));
    if (Normals.empty()) mesh->RecalculateNormals();
    if (Tangents.empty() && mesh->UvSize(0) > 0) mesh->RecalculateTangents();
    return mesh;
}

void detail::AddMeshForm(Content& content, std::string name, ReadForm form) {
    (*World::Now().Service<MeshForms>().Known)[std::move(name)] = std::move(form);
}

} // namespace Shoalcore
