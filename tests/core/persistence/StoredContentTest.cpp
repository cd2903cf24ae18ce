/*
 * Checks that meshes, bytes and textures survive being stored, and that damaged, foreign or overly
 * costly data is refused. Tests of the byte layout use the fixture's persister directly, while the
 * others build a typed storage from its context and folder. Helpers create a mesh, textures and
 * specially made PNG and JPG data. The tests near the end let saves on workers compete with loads,
 * deletions and the destruction of the texture, and expect callers to see the effects in the order
 * of their calls.
 */
#include "core/persistence/content/MeshSerializer.h"
#include "core/persistence/content/TextureCompressor.h"
#include "core/persistence/files/FileSystemHelper.h"
#include "core/persistence/storages/TypedStorages.h"
#include "core/results/Failures.h"
#include "platform/drawing/Mesh.h"
#include "platform/drawing/Pictures.h"
#include "platform/drawing/Texture.h"
#include "platform/scene/World.h"
#include "support/core/Mutations.h"
#include "support/core/StorageFixture.h"

#include <gtest/gtest.h>
#include <zlib.h>

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <iterator>
#include <thread>

namespace kt7 {
namespace {

using platform::Color32;
using platform::Mesh;
using platform::New;
using platform::Ref;
using platform::Texture2D;

struct StoredContentTest : testing::Test, tests::StorageFixture {
    const ITypedBasedStorageContext context{managers.injection};
    const Folder textures{SystemFolders::Persistent, "tex"};
    // Plain, so that blobs are neither zipped nor encrypted and tests can compare or change single
    // bytes in them.
    const BytePersister persister{BytePersister::Context(managers.injection), PersistenceOptions::Plain};
    platform::World world;

    Bytes BlobOf(const PersistableBase& record) {
        const Result<Bytes> blob = persister.SaveNoThrow(record, PersistenceSystems::LocalDisk);
        EXPECT_TRUE(blob.Success()) << blob.Exception().ToString();
        return blob.Value();
    }
    template <class T>
    ResultException FailureOf(const Bytes& blob) {
        // A load that succeeds gives an exception for which IsNone is true, so tests that expect a
        // failure must look at this or at the message.
        return persister.LoadNoThrow<T>(blob, PersistenceSystems::LocalDisk).Exception();
    }
};

// Returns a square that uses all features of a mesh.
Ref<Mesh> FullMesh() {
    const Ref<Mesh> mesh = New<Mesh>();
    mesh->SetPositions({{0, 0, 0}, {1, 0, 0}, {1, 1, 0}, {0, 1, 0}});
    mesh->SetNormals(std::vector<platform::Vector3>(4, {0, 0, 1}));
    mesh->SetColors(std::vector<platform::Color>(4, {1, 0, 0, 1}));
    // Only channel 2 is filled. Channel 0 must come back empty, which shows that channels keep
    // their numbers.
    mesh->SetUvs(2, {{0, 0}, {1, 0}, {1, 1}, {0, 1}});
    mesh->SetSubMeshCount(2);
    mesh->SetTriangles({0, 1, 2}, 0);
    mesh->SetTriangles({0, 2, 3}, 1);
    platform::Matrix4 pose;
    // Makes the second pose differ from the first, so that swapped or default poses are noticed.
    pose.At(0, 3) = 7;
    mesh->SetBindPoses({{}, pose});
    // Each vertex hangs on bone 1 with 0.75 and on bone 0 with 0.25. Both numbers are valid
    // because there are two bind poses.
    mesh->SetBoneWeights(std::vector<platform::BoneWeight>(4, {{1, 0, 0, 0}, {0.75f, 0.25f, 0, 0}}));
    // These don't fit the square, which lies at z = 0. A loader that worked out the bounds from
    // the positions would be found out.
    mesh->SetBounds({{1, 2, 3}, {0.5f, 0.5f, 0.5f}});
    mesh->SetBlendShapes({{"open", {{100, std::vector<platform::Vector3>(4, {0, 2, 0}), {}, {}}}}});
    return mesh;
}

TEST_F(StoredContentTest, MeshesComeBackWhole) {
    const Ref<Mesh> mesh = FullMesh();
    const Bytes blob = BlobOf(StoredMesh(mesh));
    const auto loaded = persister.LoadNoThrow<StoredMesh>(blob, PersistenceSystems::LocalDisk);
    ASSERT_TRUE(loaded.Success()) << loaded.Exception().ToString();
    const Ref<Mesh> copy = loaded.Value()->Mesh;
    EXPECT_EQ(copy->Positions(), mesh->Positions());
    EXPECT_EQ(copy->Normals(), mesh->Normals());
    EXPECT_EQ(copy->Colors(), mesh->Colors());
    // Parts that were never set must stay empty and not come back filled with default values.
    EXPECT_TRUE(copy->Tangents().empty());
    EXPECT_EQ(copy->UvSize(0), 0);
    EXPECT_EQ(copy->StoredUvs(2).Pairs, mesh->StoredUvs(2).Pairs);
    ASSERT_EQ(copy->SubMeshCount(), 2);
    EXPECT_TRUE(std::ranges::equal(copy->Triangles(1), mesh->Triangles(1)));
    EXPECT_EQ(copy->BindPoses(), mesh->BindPoses());
    EXPECT_EQ(copy->BoneWeights(), mesh->BoneWeights());
    EXPECT_EQ(copy->Bounds(), mesh->Bounds());
    ASSERT_EQ(copy->FindBlendShape("open"), 0);
    EXPECT_EQ(copy->BlendShapes()[0].Frames[0].Positions, mesh->BlendShapes()[0].Frames[0].Positions);

    // The blob starts with type (1 byte), version (2) and index format (4), followed by the number of positions.
    EXPECT_EQ(Bytes(blob.begin(), blob.begin() + 11), (Bytes{0, 0, 0, 0, 0, 0, 0, 4, 0, 0, 0}));
    // Cuts the blob after 0, 7, 14 and more bytes, always short of its full length. Wherever the
    // data ends, loading must report a failure and not return part of a mesh.
    for (std::size_t length = 0; length < blob.size(); length += 7)
        EXPECT_FALSE(FailureOf<StoredMesh>(Bytes(blob.begin(), blob.begin() + static_cast<int>(length))).IsNone());

    Bytes strangeBone = blob;
    // The bytes of one bone weight as set in FullMesh: four bone numbers of 4 bytes each, 1, 0, 0
    // and 0, followed by the weight 0.75. Changing the first byte to 2 names a third bone, but
    // there are only two bind poses, so the mesh must be refused.
    const Bytes bones{1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0x40, 0x3F};
    *std::search(strangeBone.begin(), strangeBone.end(), bones.begin(), bones.end()) = 2;
    EXPECT_FALSE(FailureOf<StoredMesh>(strangeBone).IsNone());
}

TEST_F(StoredContentTest, HeadsTellWhatIsStored) {
    // Type 2, version 0 in two bytes, the length 3 in four bytes with the lowest first, then the
    // content.
    EXPECT_EQ(BlobOf(StoredBytes({7, 8, 9})), (Bytes{2, 0, 0, 3, 0, 0, 0, 7, 8, 9}));
    // Only a head, without any content. The type is compared first, so the message names the wrong
    // type and not the missing data.
    const Bytes texture{1, 0, 0};
    EXPECT_EQ(FailureOf<StoredBytes>(texture).ToString(), "ByteStorage/IOOther/wrong data type: Texture");
    EXPECT_EQ(FailureOf<StoredMesh>(texture).ToString(), "MeshStorage/IOOther/wrong data type: Texture");
    // No type has the number 9, so the message shows the number in place of a name.
    EXPECT_EQ(FailureOf<CompressedTexture>({9, 0, 0}).ToString(), "TextureStorage/IOOther/wrong data type: 9");
    // Here the type is right but the version is 1, which gets a message of its own.
    EXPECT_EQ(FailureOf<CompressedTexture>({1, 1, 0}).Message(), "unknown texture version");
}

Ref<Texture2D> Checkers(int width = 4, int height = 2) {
    const Ref<Texture2D> texture = New<Texture2D>(width, height, platform::TextureFormat::Argb32);
    std::vector<Color32> pixels;
    // The colours alternate by index, so with an even width each column has a single colour.
    // Within each colour all four channels differ, so mixed-up channels or lost alpha would show.
    for (int i = 0; i < width * height; ++i)
        pixels.push_back(i % 2 ? Color32(10, 20, 30, 40) : Color32(200, 100, 50, 255));
    texture->SetPixels(pixels);
    texture->Upload();
    return texture;
}

TEST_F(StoredContentTest, TexturesAreStoredAsPictures) {
    TextureFileStorage storage(context, textures, PersistenceOptions::Plain, {});
    EXPECT_EQ(storage.LoadNoThrowBlocking("a").Value1(), LoadResults::FailedNoData);
    const Ref<Texture2D> texture = Checkers();
    ASSERT_EQ(storage.SaveNoThrowBlocking(texture, "a").Value(), SaveResults::Okay);
    const auto loaded = storage.LoadNoThrowBlocking("a");
    ASSERT_TRUE(loaded.Success()) << loaded.Exception().ToString();
    // Holds only for a lossless format, so the default settings must not store this texture as a
    // JPG.
    EXPECT_EQ(loaded.Value2()->Pixels(), texture->Pixels());

    // A picture can also be loaded without being unpacked, and saved in other formats.
    const auto record = storage.LoadPersistableNoThrowBlocking("a");
    EXPECT_EQ(record.Value2()->Width, 4);
    // The second byte of every PNG file is 'P'.
    EXPECT_EQ(record.Value2()->Data[1], 'P');
    const auto jpg = TextureCompressor::CompressUncompressedReadableNoThrow(
        context.TextureCompressorContext, texture, TextureFormats::JpgLarge, TextureAlphaInfo::NoAlpha);
    // Every JPG file starts with 0xFF.
    EXPECT_EQ(jpg.Value().Data[0], 0xFF);
    ASSERT_EQ(storage.SavePersistableNoThrowBlocking(jpg.Value(), "b").Value(), SaveResults::Okay);
    // A JPG has no alpha, so the texture comes back with three channels although the source had
    // four.
    EXPECT_EQ(storage.LoadNoThrowBlocking("b").Value2()->Format(), platform::TextureFormat::Rgb24);

    // Holds the texture itself and no packed data yet. Packing happens while it is saved and needs
    // the main thread, hence no async execution.
    const CompressedTexture pending(context.TextureCompressorContext, TextureFormats::NativeCompressedHighQuality,
                                    TextureAlphaInfo::Alpha, texture);
    EXPECT_FALSE(pending.SupportsAsyncExecution());
    const auto native = persister.LoadNoThrow<CompressedTexture>(BlobOf(pending), PersistenceSystems::Cloud);
    // Here the native format is stored as the same PNG bytes that the storage wrote for this
    // texture.
    EXPECT_EQ(native.Value()->Data, record.Value2()->Data);
}

TEST_F(StoredContentTest, TexturesThatCannotBeHandledAreRefused) {
    const auto create = [&](Bytes data) {
        return TextureCompressor::CreateFromCompressedNoThrow(
            context.TextureCompressorContext, {TextureFormats::Png, TextureAlphaInfo::Alpha, std::move(data), 1, 1},
            false);
    };
    EXPECT_EQ(create({1, 2, 3}).Exception().Message(), "loading failed");

    const Ref<Texture2D> given = Checkers();
    // After this the pixels can't be read any more, so the storage has nothing to pack and must
    // say that a readable texture is needed.
    given->Upload(false);
    TextureFileStorage storage(context, textures, PersistenceOptions::Plain, {});
    const auto unreadable = storage.SaveNoThrowBlocking(given, "a");
    EXPECT_EQ(unreadable.Exception().ErrorDetails().ErrorType, ErrorTypes::TextureReadableNeeded);
    // Off the main thread the answer is that the main thread is needed, even for empty data, so
    // the caller knows that a repetition there may help. The thread is joined at once because it
    // uses locals of this test.
    std::thread([&] { EXPECT_TRUE(create({}).Exception().NeedsMainThread()); }).join();
}

// Appends a chunk to a PNG picture.
void Append(Bytes& png, const char* kind, const Bytes& data) {
    // PNG stores numbers with the highest byte first: 258 becomes 0, 0, 1, 2.
    const auto number = [&png](uint32_t value) {
        for (int shift = 24; shift >= 0; shift -= 8) png.push_back(static_cast<uint8_t>(value >> shift));
    };
    // The length counts only the data, not the kind or the checksum.
    number(static_cast<uint32_t>(data.size()));
    // The checksum covers the kind and the data but not the length, so it starts here.
    const size_t begin = png.size();
    png.insert(png.end(), kind, kind + 4);
    png.insert(png.end(), data.begin(), data.end());
    number(static_cast<uint32_t>(crc32(0, &png[begin], static_cast<uInt>(png.size() - begin))));
}

// Adds `count` chunks to the picture: before its own chunks if `isFirst` is set, else right after the header, which has
// the picture's size.
Bytes WithBlocks(const Bytes& png, const char* kind, const Bytes& data, int count, bool isFirst) {
    // A PNG begins with a signature of 8 bytes. The header chunk takes 25: length 4, kind 4, data
    // 13 and checksum 4.
    constexpr int signature = 8, head = 25;
    const auto place = png.begin() + signature + (isFirst ? 0 : head);
    Bytes changed(png.begin(), place);
    for (int i = 0; i < count; ++i) Append(changed, kind, data);
    changed.insert(changed.end(), place, png.end());
    return changed;
}

// Returns a progressive JPG with this number of scans, all of them empty.
Bytes WithEmptyScans(int count) {
    Bytes jpg = platform::EncodeJpg(16, 16, std::vector<Color32>(256), 50);
    // Finds the first place with this marker. The marker must exist, as callers use the result
    // unchecked, and a result is no longer valid once the vector has been changed, so each step
    // searches anew.
    const auto find = [&jpg](uint8_t mark) {
        const uint8_t marker[] = {0xFF, mark};
        return std::search(jpg.begin(), jpg.end(), std::begin(marker), std::end(marker));
    };
    *(find(0xC0) + 1) = 0xC2; // makes it a progressive JPG
    // Cuts off the first scan and all that follows, including the end marker, which is added again
    // below.
    jpg.erase(find(0xDA), jpg.end());
    // Each scan is just a header of 10 bytes with no image data behind it. The 8 in it is the
    // length of the header without its marker. So 100 scans take only 1000 bytes, yet a decoder
    // may pass over the whole picture for each.
    for (int i = 0; i < count; ++i) jpg.insert(jpg.end(), {0xFF, 0xDA, 0, 8, 1, 1, 0, 0, 0, 0});
    jpg.insert(jpg.end(), {0xFF, 0xD9});
    return jpg;
}

// Pictures in published tanks may be small files that are made to take much time and memory. Loading any of them must
// take less than 32 MiB.
TEST_F(StoredContentTest, PicturesOfStrangersCostLittle) {
    const auto load = [&](const Bytes& data) {
        bool isLoaded = false;
        const int64_t bytes = tests::PeakBytesOf([&] {
            const auto texture = TextureCompressor::CreateFromCompressedNoThrow(
                context.TextureCompressorContext, {TextureFormats::Png, TextureAlphaInfo::Alpha, data, 1, 1}, false);
            isLoaded = texture.Success();
            // Destroyed within the measured call, so that textures don't add up from one picture
            // to the next.
            platform::DestroyNow(texture.Value());
        });
        EXPECT_LT(bytes, 32 << 20);
        return isLoaded;
    };
    const Bytes small = Checkers()->EncodePng();
    // A single colour packs into a small file, but unpacked it takes 4096 x 4096 x 4 bytes = 64
    // MiB, twice the limit.
    const Bytes large = platform::EncodePng(4096, 4096, std::vector<Color32>(4096 * 4096));
    EXPECT_FALSE(load(large));
    // A chunk with a wrong size of 1 x 1 comes before the real size.
    EXPECT_FALSE(load(WithBlocks(large, "liAr", Bytes{0, 0, 0, 1, 0, 0, 0, 1}, 1, true)));

    // A packed text chunk starts with a keyword, a zero that ends it and the packing method 0. The
    // zlib data follows.
    Bytes note{'n', 'o', 't', 'e', 0, 0};
    Bytes packed(compressBound(7'900'000));
    uLongf length = packed.size();
    const Bytes text(7'900'000, 'a');
    ASSERT_EQ(compress(packed.data(), &length, text.data(), text.size()), Z_OK);
    // compress has set `length` to the size it really used; the rest of the buffer is padding.
    note.insert(note.end(), packed.begin(), packed.begin() + static_cast<ptrdiff_t>(length));
    // Unpacked, the 20 texts would take 158 million bytes. The picture itself is fine and must
    // load, so the texts may not all be unpacked and kept.
    EXPECT_TRUE(load(WithBlocks(small, "zTXt", note, 20, false)));

    EXPECT_TRUE(load(WithEmptyScans(100)));
    // The limit lies between the two: 100 scans are accepted, one more is not.
    EXPECT_FALSE(load(WithEmptyScans(101)));

    const Bytes webp = {0x52, 0x49, 0x46, 0x46, 0x1e, 0,    0,    0,    0x57, 0x45, 0x42, 0x50, 0x56,
                        0x50, 0x38, 0x4c, 0x11, 0,    0,    0,    0x2f, 0xff, 0xcf, 0xff, 0x03, 0x07,
                        0xd0, 0x84, 0x26, 0x34, 0xa1, 0xff, 0x81, 0x88, 0xe8, 0x7f, 0,    0}; // 4096 x 4096 pixels
    // These 38 bytes would also unpack to 64 MiB of pixels, so the size must be checked for this
    // kind of picture too.
    EXPECT_FALSE(load(webp));
}

TEST_F(StoredContentTest, TexturesOfUnknownFormatsArePictures) {
    // The format number isn't a known one, so the data is read as a picture and its own bytes
    // decide what it is.
    const auto texture = TextureCompressor::CreateFromCompressedNoThrow(
        context.TextureCompressorContext,
        {static_cast<TextureFormats>(99), TextureAlphaInfo::Alpha, Checkers()->EncodePng(), 4, 2}, false);
    ASSERT_TRUE(texture.Success());
    EXPECT_EQ(texture.Value()->Pixels(), Checkers()->Pixels()); // including alpha
}

TEST_F(StoredContentTest, NonBlockingTexturesMayBeDestroyedAtOnce) {
    const auto storage =
        std::make_shared<TextureFileStorage>(context, textures, PersistenceOptions::Plain, TextureStorageSettings{});
    std::optional<SaveResults> saved;
    const TextureReference texture = Checkers();
    const auto saving = storage->SaveNoThrowNonBlocking(texture, "a");
    // Destroyed before any frame has run, so the save must have taken all it needs from the
    // texture before it returned.
    platform::DestroyNow(texture);
    saving->Get(Fn([&](const Result<SaveResults>& result) { saved = result.Value(); }), ExecutionModes::MainThreadNow);
    EXPECT_TRUE(managers.FramesUntil([&] { return saved.has_value(); }));
    EXPECT_EQ(saved, SaveResults::Okay);
    int width = 0;
    storage->LoadNoThrowNonBlocking("a")->Get(
        Fn([&](const Result<LoadResults, TextureReference>& result) { width = result.Value2()->Width(); }),
        ExecutionModes::MainThreadNow);
    EXPECT_TRUE(managers.FramesUntil([&] { return width != 0; }));
    EXPECT_EQ(width, 4);
}

// Whenever the workers come to it
TEST_F(StoredContentTest, TheLastPictureWinsAndDeletedOnesStayAway) {
    const auto storage =
        std::make_shared<TextureFileStorage>(context, textures, PersistenceOptions::Plain, TextureStorageSettings{});
    // The width serves as the mark of a save. Nobody waits for the result, so the write may still
    // be pending when the next call comes.
    const auto save = [&](int width) {
        const TextureReference picture = New<Texture2D>(width, 64);
        (void)storage->SaveNoThrowNonBlocking(picture, "tank");
        platform::DestroyNow(picture);
    };
    // Gives 0 if nothing is stored. Loaded textures are destroyed at once, as this runs many
    // times.
    const auto width = [&] {
        const auto loaded = storage->LoadNoThrowBlocking("tank");
        const int found = loaded.Value2() ? loaded.Value2()->Width() : 0;
        if (found) platform::DestroyNow(loaded.Value2());
        return found;
    };
    const std::vector<std::string> kept{"tank"};
    for (int i = 1; i <= 50; ++i) {
        // Starts up to three saves that the next one must replace. Their widths of 301 to 303
        // can't be mistaken for `i`, which ends at 50.
        for (int last = 1; last <= i % 4; ++last) save(300 + last);
        save(i);
        // Every third round waits between 0.3 and 4.8 ms, so the calls below meet the workers at
        // different stages: not started, writing or done.
        if (i % 3 == 0) std::this_thread::sleep_for(std::chrono::microseconds(100 * i));
        switch (i % 5) {
        case 0: EXPECT_TRUE(storage->DeleteNoThrow("tank").Success()); break;
        case 1: EXPECT_TRUE(storage->DeleteAllExceptNoThrow({}, "ta*").Success()); break;
        case 2: EXPECT_EQ(storage->SaveNoThrowBlocking(Checkers(), "tank").Value(), SaveResults::Okay); break;
        // The pattern matches "tank", but the list of kept ids protects it, so the pending picture
        // must survive.
        case 3: EXPECT_TRUE(storage->DeleteAllExceptNoThrow(kept, "ta*").Success()); break;
        case 4: EXPECT_EQ(storage->LoadPersistableNoThrowBlocking("tank").Value2()->Width, i); break;
        }
        // Rounds 0 and 1 of each five delete the picture, round 2 replaces it by Checkers, which
        // is 4 wide, and the others leave width `i`. For i = 12, width 12 is saved first and then
        // replaced, so 4 is expected.
        const int wanted = i % 5 < 2 ? 0 : i % 5 == 2 ? 4 : i;
        EXPECT_EQ(width(), wanted) << i;
        // Half of the rounds go straight on, so the next round starts while workers may still be
        // busy. The others look again after a pause, when a late write could have brought an old
        // or deleted picture back.
        if (i % 10 > 4) continue;
        std::this_thread::sleep_for(std::chrono::milliseconds(2)); // for workers that are late
        EXPECT_EQ(width(), wanted) << i;
    }
    save(77);
    managers.threading.StopWorkers(); // as at the end of the game
    // Stopping the workers must finish the pending save and not drop it.
    EXPECT_TRUE(std::filesystem::exists(Path("tex/tank.tex")));
    EXPECT_EQ(width(), 77);
}

TEST_F(StoredContentTest, OthersCanBeDeleted) {
    BytesFileStorage storage(context, textures, PersistenceOptions::Zipped);
    // Nothing has been saved yet, and having nothing to delete counts as a success.
    EXPECT_TRUE(storage.DeleteAllExceptNoThrow({}).Success());
    for (const char* id : {"a", "b", "c/d", "tmb_1"})
        EXPECT_EQ(storage.SaveNoThrowBlocking({1, 2}, id).Value(), SaveResults::Okay);
    // These are ids, not file names, so "c/d" must be turned into a file name in the same way as
    // when it was saved.
    const std::vector<std::string> kept{"a", "c/d", "tmb_1"};
    EXPECT_TRUE(storage.DeleteAllExceptNoThrow(kept).Success());
    EXPECT_FALSE(storage.ExistsNoThrow("b").Value());
    EXPECT_EQ(storage.LoadNoThrowBlocking("c/d").Value2(), (Bytes{1, 2}));
    // Nothing is kept here, but the pattern limits the deletion to tmb_1, so "a" and "c/d" remain.
    EXPECT_TRUE(storage.DeleteAllExceptNoThrow({}, "tmb_*").Success());
    EXPECT_EQ(FileSystemHelper::GetAllFiles(Path("tex")).size(), 2u);

    BytesCloudStorageDummy cloud(context, PersistenceOptions::Plain);
    EXPECT_EQ(cloud.DeleteAllExceptNoThrow({}).Exception().Message(), "Unsupported operation");
    EXPECT_EQ(cloud.SaveNoThrowBlocking({1}, "x").Value(), SaveResults::Okay);
    // The dummy writes to the local folder and to no server, yet it refuses to delete others.
    EXPECT_TRUE(std::filesystem::exists(Path("x.bytes")));
}

} // namespace
} // namespace kt7
