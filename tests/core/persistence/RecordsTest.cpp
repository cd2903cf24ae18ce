#include "core/persistence/BytePersister.h"
#include "core/persistence/Framing.h"
#include "core/persistence/OtherVersions.h"
#include "core/persistence/PersistableLoadHelper.h"
#include "core/persistence/PersistableSaveHelper.h"
#include "core/persistence/PersistedWithVersionBase.h"
#include "core/persistence/PersistenceManager.h"
#include "core/results/Failures.h"
#include "support/core/CoreManagers.h"

#include <gtest/gtest.h>

#include <thread>

namespace kt7 {
namespace {

// A record that got its list of coins in version 2.
template <uint16_t Latest>
struct Purse : PersistedWithVersionBase {
    std::string Owner;
    std::vector<int32_t> Coins;
    static constexpr AllowedLength MaxCoins = 3;

    uint16_t LATEST_VERSION() const override { return Latest; }

protected:
    void SaveLatestVersion(IPersistableSaveHelper& helper, PersistenceSystems) const override {
        helper.WriteStringOrThrow(Owner);
        if (Latest >= 2) helper.WriteIntsOrThrow(Coins, MaxCoins);
    }
    void LoadVersion(uint16_t version, IPersistableLoadHelper& helper, PersistenceSystems, const std::any&) override {
        if (version == 0) FailWith("unknown purse version", ErrorUseCases::SupportCase);
        Owner = helper.ReadStringOrThrow();
        Coins = version >= 2 ? helper.ReadIntsOrThrow(MaxCoins) : std::vector<int32_t>{1};
    }
};

struct MainThreadRecord : Purse<2> {
    bool SupportsAsyncExecution() const override { return false; }
};

struct RecordsTest : testing::Test {
    BytePersister Persister(PersistenceOptions options) {
        return {BytePersister::Context(managers.injection), options};
    }

    tests::CoreManagers managers;
};

TEST_F(RecordsTest, EveryFramingComesBackAndRefusesDamage) {
    Purse<2> purse;
    purse.Owner = std::string(3000, 'n');
    purse.Coins = {1, 2, 3};
    for (const PersistenceOptions option : platform::EnumValues<PersistenceOptions>()) {
        SCOPED_TRACE(platform::EnumName(option));
        const BytePersister persister = Persister(option);
        const Bytes blob = persister.SaveNoThrow(purse, PersistenceSystems::LocalDisk).Value();
        const auto loaded = persister.LoadNoThrow<Purse<2>>(blob, PersistenceSystems::LocalDisk);
        ASSERT_TRUE(loaded.Success()) << loaded.Exception().ToString();
        EXPECT_TRUE(loaded.Value()->Owner == purse.Owner);
        EXPECT_EQ(loaded.Value()->Coins, purse.Coins);

        for (std::size_t length = 0; length < blob.size(); length += blob.size() / 40 + 1) {
            const auto cut = persister.LoadNoThrow<Purse<2>>(std::span<const uint8_t>(blob).first(length),
                                                             PersistenceSystems::LocalDisk);
            EXPECT_FALSE(cut.Success()) << length;
            EXPECT_THROW(cut.Value().Take(), InvalidOperationException);
        }
        // Only the zipped formats have a checksum, which detects damage.
        if (option != PersistenceOptions::Zipped && option != PersistenceOptions::ZipThenEncrypt) continue;
        for (std::size_t i = 0; i < blob.size(); ++i) {
            Bytes damaged = blob;
            damaged[i] ^= 0x10;
            const auto result = persister.LoadNoThrow<Purse<2>>(damaged, PersistenceSystems::LocalDisk);
            // Damage to unused fields of the GZip header has no effect.
            if (result.Success()) {
                EXPECT_TRUE(result.Value()->Owner == purse.Owner);
            }
        }
    }
}

Bytes Frame(const Bytes& record, PersistenceOptions options, const PersistableKey& key) {
    Framer framer(options, key);
    for (std::size_t at = 0; at < record.size(); at += 100'000)
        framer.Add(record.data() + at, std::min<std::size_t>(record.size() - at, 100'000));
    return framer.Finish();
}

TEST_F(RecordsTest, FramingLaysBytesWhereOtherInstallsExpectThem) {
    const PersistableKey& key = PersistableKey::OfBuild();
    const Bytes nothing = Frame({}, PersistenceOptions::Encrypted, key);
    EXPECT_EQ(nothing.size(), 32u);
    EXPECT_NE(nothing, Frame({}, PersistenceOptions::Encrypted, key));
    const Bytes zippedLast = Frame({1, 2, 3}, PersistenceOptions::EncryptThenZip, key);
    EXPECT_EQ(zippedLast[16], 0x1F);
    EXPECT_EQ(zippedLast[17], 0x8B);

    const PersistableKey other({1, 2, 3});
    const Bytes blob = Frame(Bytes(100, 7), PersistenceOptions::ZipThenEncrypt, key);
    EXPECT_THROW(Unframe(blob, PersistenceOptions::ZipThenEncrypt, other), OtherKeyException);
    // Damage must not look like another key: a cut end, a lost one, and a file of zeros.
    Bytes cut = blob, lost = blob;
    cut.resize(cut.size() - 16);
    std::fill(lost.begin() + 32, lost.end(), uint8_t{0});
    for (const Bytes& damaged : {cut, lost, Bytes(blob.size())}) {
        const auto result =
            NoThrow(ErrorUseCases::IO, [&] { return Unframe(damaged, PersistenceOptions::ZipThenEncrypt, key); });
        EXPECT_FALSE(result.Success());
        EXPECT_FALSE(IsFromOtherVersion(result.Exception()));
    }

    Bytes large(1 << 20);
    for (std::size_t i = 0; i < large.size(); ++i) large[i] = static_cast<uint8_t>(i * i >> 7);
    for (const PersistenceOptions option : {PersistenceOptions::Zipped, PersistenceOptions::EncryptThenZip})
        EXPECT_EQ(Unframe(Frame(large, option, key), option, key), large);

    // A small blob can become very large when it is unzipped, so the size is limited. Extra bytes after the compressed
    // data are refused.
    Bytes zeros = Frame(Bytes(MaxUnzippedBytes / 2), PersistenceOptions::Zipped, key);
    EXPECT_LT(zeros.size(), std::size_t(1) << 20);
    EXPECT_THROW(Frame(Bytes(MaxUnzippedBytes + 1), PersistenceOptions::Zipped, key), InvalidPersistedDataException);
    zeros.push_back(0);
    EXPECT_THROW(Unframe(zeros, PersistenceOptions::Zipped, key), InvalidPersistedDataException);
}

TEST_F(RecordsTest, VersionsAreToldApart) {
    const BytePersister persister = Persister(PersistenceOptions::Plain);
    const auto blobOf = [&](const PersistableBase& record) {
        return persister.SaveNoThrow(record, PersistenceSystems::Cloud).Value();
    };
    Purse<1> old;
    old.Owner = "Ida";
    const auto outdated = persister.LoadNoThrow<Purse<2>>(blobOf(old), PersistenceSystems::Cloud);
    ASSERT_TRUE(outdated.Success());
    EXPECT_TRUE(outdated.Value()->WasOutdatedSerializedVersion());
    EXPECT_EQ(outdated.Value()->Coins, std::vector<int32_t>{1});

    const auto newer = persister.LoadNoThrow<Purse<1>>(blobOf(Purse<2>()), PersistenceSystems::Cloud);
    EXPECT_EQ(newer.Exception().Message(), "unknown persisted version");
    EXPECT_EQ(newer.Exception().UseCase(), ErrorUseCases::Unknown);

    const auto unknown = persister.LoadNoThrow<Purse<2>>(Bytes{0, 0}, PersistenceSystems::Cloud);
    EXPECT_EQ(unknown.Exception().UseCase(), ErrorUseCases::SupportCase);
    const auto cut = persister.LoadNoThrow<Purse<2>>(Bytes{2}, PersistenceSystems::Cloud);
    EXPECT_EQ(cut.Exception().UseCase(), ErrorUseCases::IO);
    const auto empty = persister.LoadNoThrow<Purse<2>>({}, PersistenceSystems::Cloud);
    EXPECT_EQ(empty.Exception().Message(), "empty input");
    EXPECT_EQ(empty.Exception().UseCase(), ErrorUseCases::GameStorage);
}

TEST_F(RecordsTest, ARecordOverItsLimitIsNotSaved) {
    Purse<2> purse;
    purse.Coins = {1, 2, 3, 4};
    const auto result = Persister(PersistenceOptions::Plain).SaveNoThrow(purse, PersistenceSystems::LocalDisk);
    EXPECT_EQ(result.Exception().ErrorDetails().ErrorType, ErrorTypes::IOInvalidData);
    EXPECT_EQ(result.Exception().UseCase(), ErrorUseCases::GameStorage);

    PersistableSaveHelper helper(PersistenceOptions::Plain);
    ASSERT_TRUE(helper.Prepare().Success());
    const std::vector<Purse<2>> purses(2);
    EXPECT_FALSE(helper.WritePersistables(purses, 1, PersistenceSystems::LocalDisk).Success());
    EXPECT_THROW(helper.WritePersistableOrThrow(purse, PersistenceSystems::LocalDisk), OwnException);
}

TEST_F(RecordsTest, RecordsOfTheMainThreadAreRefusedElsewhere) {
    const BytePersister persister = Persister(PersistenceOptions::Plain);
    EXPECT_TRUE(persister.SaveNoThrow(MainThreadRecord(), PersistenceSystems::LocalDisk).Success());
    std::thread([&] {
        const auto result = persister.SaveNoThrow(MainThreadRecord(), PersistenceSystems::LocalDisk);
        EXPECT_TRUE(result.Exception().NeedsMainThread());
        EXPECT_TRUE(persister.SaveNoThrow(Purse<2>(), PersistenceSystems::LocalDisk).Success());
    }).join();
}

} // namespace
} // namespace kt7
