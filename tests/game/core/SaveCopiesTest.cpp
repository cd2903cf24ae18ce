#include "game/core/SaveCopies.h"

#include "core/persistence/files/FileSystemHelper.h"
#include "core/results/Failures.h"
#include "core/values/Guid.h"
#include "support/core/FaultyFiles.h"
#include "support/core/StorageFixture.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <set>

namespace kt7 {
namespace {

// The files contain words instead of saves: "good" can be used, "bad" is refused, and "bomb" throws.
struct SaveCopiesTest : testing::Test, tests::StorageFixture {
    void Write(const std::string& name, const std::string& text) { std::ofstream(Path(name)) << text; }

    SaveCopiesOutcome Take() {
        return SaveCopies(Context(), File("save")).TakeFirstUsable([this](const Bytes& bytes) {
            taken.assign(bytes.begin(), bytes.end());
            if (taken == "bomb") throw std::runtime_error("bomb");
            return taken.starts_with("good") ? Result<>::SUCCESS : Result<>::Fail(taken);
        });
    }

    // Returns the content of the files that were moved into folders with a GUID as their name.
    std::multiset<std::string> SetAside() const {
        std::multiset<std::string> found;
        for (const std::string& path : FileSystemHelper::GetAllSubdirectories(folder)) {
            EXPECT_TRUE(Guid::FromString(std::filesystem::path(path).filename().string()));
            std::ifstream file(path + "/backup");
            found.insert(std::string(std::istreambuf_iterator<char>(file), {}));
        }
        return found;
    }

    std::string taken;
};

TEST_F(SaveCopiesTest, TakesTheNewestThatCanBeUsedAndKeepsTheOthers) {
    struct Case {
        std::string Main, Backup, Backup2; // empty: the file doesn't exist
        LoadResults Result;
        std::string Taken;
        std::multiset<std::string> Aside;
        std::string Told; // the failure of the newest refused copy
    };
    const Case cases[] = {
        {"", "", "", LoadResults::FailedNoData, "", {}, ""},
        {"good", "good1", "bad", LoadResults::Okay, "good", {}, ""},
        {"", "good1", "good2", LoadResults::OkayLoadedBak, "good1", {}, ""},
        {"bad", "good1", "good2", LoadResults::OkayLoadedBak, "good1", {"bad"}, "bad"},
        {"bomb", "bad", "good2", LoadResults::OkayLoadedBak2, "good2", {"bomb", "bad"}, "bomb"},
        {"bad", "", "bomb", LoadResults::FailedInvalidData, "bomb", {"bad", "bomb"}, "bad"},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.Main + "/" + c.Backup + "/" + c.Backup2);
        for (const auto& entry : std::filesystem::directory_iterator(folder)) std::filesystem::remove_all(entry);
        taken.clear();
        const std::pair<std::string, std::string> files[] = {
            {"save", c.Main}, {"save.bak", c.Backup}, {"save.bak2", c.Backup2}};
        for (const auto& [name, text] : files)
            if (!text.empty()) Write(name, text);

        const SaveCopiesOutcome outcome = Take();
        EXPECT_EQ(outcome.Result, c.Result);
        EXPECT_EQ(outcome.Exception.Message(), c.Told);
        EXPECT_EQ(taken, c.Taken);
        EXPECT_EQ(SetAside(), c.Aside);
        for (const auto& [name, text] : files) // all other files are still in their place
            EXPECT_EQ(std::filesystem::exists(Path(name)), !text.empty() && !c.Aside.contains(text)) << name;
        // The player is told only once that his save is damaged, even if he leaves his new game before it is saved.
        if (outcome.Result == LoadResults::FailedInvalidData) {
            EXPECT_EQ(Take().Result, LoadResults::FailedNoData);
        }
    }
}

TEST_F(SaveCopiesTest, AReadErrorCostsNothing) {
    const auto bytes = [](std::string_view text) { return Bytes(text.begin(), text.end()); };
    tests::FaultyFiles files({{Path("save"), bytes("good")}, {Path("save.bak"), bytes("good1")}});
    int failures = 0; // how many of the next operations fail
    files.beforeOperation = [&] {
        if (failures-- > 0) throw IOException("busy");
    };
    const auto take = [&](int times, bool canWait) {
        failures = times;
        taken.clear();
        const auto use = [this](const Bytes& found) {
            taken.assign(found.begin(), found.end());
            return Result<>::SUCCESS;
        };
        return SaveCopies(Context(&files), File("save")).TakeFirstUsable(use, canWait).Result;
    };
    EXPECT_EQ(take(2, true), LoadResults::Okay); // the third attempt works
    EXPECT_EQ(taken, "good");
    EXPECT_EQ(take(3, true), LoadResults::FailedUnknown); // fails for now; may be tried again later
    EXPECT_EQ(taken, "");
    EXPECT_EQ(take(0, true), LoadResults::Okay); // works now, as no file was moved
    EXPECT_EQ(taken, "good");
    EXPECT_EQ(take(3, false), LoadResults::OkayLoadedBak); // if the game can't wait, it uses an older copy
    EXPECT_EQ(taken, "good1");
}

// Copies that can't be read for lack of permission aren't moved: they load as soon as the permission is there.
TEST_F(SaveCopiesTest, WhatMayNotBeReadStaysWhereItIs) {
    tests::FaultyFiles files({{Path("save"), {1}}, {Path("save.bak"), {2}}});
    bool isForbidden = true;
    files.beforeOperation = [&] {
        if (isForbidden) throw UnauthorizedAccessException("forbidden");
    };
    const SaveCopies copies(Context(&files), File("save"));
    Bytes read;
    const auto use = [&read](const Bytes& bytes) {
        read = bytes;
        return Result<>::SUCCESS;
    };
    for (const bool canWait : {true, false})
        EXPECT_EQ(copies.TakeFirstUsable(use, canWait).Result, LoadResults::FailedUnknown);
    isForbidden = false;
    EXPECT_EQ(copies.TakeFirstUsable(use).Result, LoadResults::Okay);
    EXPECT_EQ(read, Bytes{1});
}

} // namespace
} // namespace kt7
