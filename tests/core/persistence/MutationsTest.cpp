#include "support/core/Mutations.h"
#include "core/persistence/content/StoredBytes.h"
#include "core/persistence/content/StoredMesh.h"
#include "core/persistence/content/TextureCompressor.h"
#include "platform/drawing/Mesh.h"
#include "platform/drawing/Pictures.h"
#include "platform/drawing/Texture.h"
#include "support/core/StorageFixture.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

struct MutationsTest : testing::Test, tests::StorageFixture {
    BytePersister Persister(PersistenceOptions option) { return {BytePersister::Context(managers.injection), option}; }
    Bytes BlobOf(const PersistableBase& record, PersistenceOptions option = PersistenceOptions::Plain) {
        return Persister(option).SaveNoThrow(record, PersistenceSystems::Cloud).Value();
    }
    template <class T>
    Result<Loaded<T>> Load(const Bytes& blob, PersistenceOptions option = PersistenceOptions::Plain) {
        return Persister(option).LoadNoThrow<T>(blob, PersistenceSystems::Cloud);
    }
};

// A record with lists of different types, also of nested records.
struct Album : PersistedWithVersionBase {
    std::vector<std::string> Names{"one", "two"};
    std::vector<BigInt> Sizes{5, BigInt(INT64_MAX) * 9};
    std::vector<tests::Diary> Diaries{tests::Diary(1), tests::Diary(2)};

    uint16_t LATEST_VERSION() const override { return 1; }

protected:
    void SaveLatestVersion(IPersistableSaveHelper& helper, PersistenceSystems system) const override {
        helper.WriteStringsOrThrow(Names, 1000);
        helper.WriteBigIntegersOrThrow(Sizes, 1000);
        helper.WritePersistablesOrThrow(Diaries, 1000, system);
        helper.WriteBoolsOrThrow({true, false}, 1000);
    }
    void LoadVersion(uint16_t, IPersistableLoadHelper& helper, PersistenceSystems system, const std::any&) override {
        Names = helper.ReadStringsOrThrow(1000);
        Sizes = helper.ReadBigIntegersOrThrow(1000);
        Diaries = helper.ReadPersistablesOrThrow<tests::Diary>(1000, system);
        helper.ReadBoolsOrThrow(1000);
    }
};

TEST_F(MutationsTest, Records) {
    tests::LoadMutations({BlobOf(Album())}, [&](const Bytes& blob) { (void)Load<Album>(blob); });
}

TEST_F(MutationsTest, Framings) {
    for (const PersistenceOptions option : platform::EnumValues<PersistenceOptions>()) {
        StoredBytes zeros(Bytes(20000));
        tests::LoadMutations({BlobOf(Album(), option), BlobOf(zeros, option)},
                             [&](const Bytes& blob) { (void)Load<Album>(blob, option); });
    }
}

TEST_F(MutationsTest, Meshes) {
    const platform::Ref<platform::Mesh> mesh = platform::New<platform::Mesh>();
    mesh->SetPositions({{0, 0, 0}, {1, 0, 0}, {1, 1, 0}});
    mesh->SetUvs(0, {{0, 0}, {1, 0}, {1, 1}});
    mesh->SetTriangles({0, 1, 2});
    mesh->SetBindPoses({{}});
    mesh->SetBoneWeights(std::vector<platform::BoneWeight>(3));
    mesh->SetBlendShapes({{"open", {{1, std::vector<platform::Vector3>(3), {}, {}}}}});
    tests::LoadMutations({BlobOf(StoredMesh(mesh))}, [&](const Bytes& blob) {
        const auto loaded = Load<StoredMesh>(blob);
        if (loaded.Success()) platform::DestroyNow(loaded.Value()->Mesh);
    });
    platform::DestroyNow(mesh);
}

TEST_F(MutationsTest, Textures) {
    const TextureCompressorContext context(managers.injection);
    std::vector<platform::Color32> pixels(16 * 16, {1, 2, 3, 255});
    const std::vector<Bytes> blobs{
        BlobOf(CompressedTexture(TextureFormats::Png, {}, platform::EncodePng(16, 16, pixels), 16, 16)),
        BlobOf(CompressedTexture(TextureFormats::JpgLarge, {}, platform::EncodeJpg(16, 16, pixels, 75), 16, 16))};
    tests::LoadMutations(blobs, [&](const Bytes& blob) {
        const auto loaded = Load<CompressedTexture>(blob);
        if (!loaded.Success()) return;
        // Skips large pictures, which would take most of the time.
        if (!platform::DecodePicture(loaded.Value()->Data, 1 << 16)) return;
        const auto texture = TextureCompressor::CreateFromCompressedNoThrow(context, *loaded.Value(), false);
        platform::DestroyNow(texture.Value());
    });
}

} // namespace
} // namespace kt7
