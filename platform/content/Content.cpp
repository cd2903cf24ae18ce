#include "platform/content/Content.h"

#include "platform/base/Log.h"
#include "platform/content/AssetLoader.h"
#include "platform/content/RecordLibrary.h"
#include "platform/content/Template.h"
#include "platform/scene/World.h"

#include <fmt/core.h>

namespace platform {

Content& World::Content() { return Service<platform::Content>(); }

Content::Content(World& world) {
    const WorldSettings& settings = world.Settings();
    source_ = std::make_unique<ContentSource>(settings.ContentFolder.empty() ? ContentSource::OfProgram()
                                                                             : settings.ContentFolder);
    assets_ = std::make_unique<AssetLoader>(*source_, settings.LoadThreads);
    records_ = std::make_unique<RecordLibrary>(*this);

    AddKind<std::string, std::string>(
        {}, [](const AssetFile& file) { return std::string(file.Bytes.begin(), file.Bytes.end()); },
        [](std::string& text) { return new std::string(std::move(text)); });
    using Bytes = std::vector<uint8_t>;
    AddKind<Bytes, Bytes>(
        {}, [](const AssetFile& file) { return Bytes(file.Bytes.begin(), file.Bytes.end()); },
        [](Bytes& bytes) { return new Bytes(std::move(bytes)); });
    AddTemplates(*this);

    world.AddStep(FrameStep::Loads, [this] { assets_->Deliver(); });
    world.AddStep(FrameStep::Release, [this] { ReleaseUnused(); });
}

Content::~Content() = default;

void Content::OnWorldEnd() { assets_->End(); }

void Content::ReleaseUnused() {
    assets_->FreeReleased();
    if (!std::exchange(unloadUnused_, false)) return;
    for (size_t i = 0; i < caches_.size(); ++i) {
        try {
            caches_[i]();
        } catch (const std::exception& error) {
            Log(LogLevel::Error, fmt::format("Emptying a cache: {}", error.what()));
        }
    }
    assets_->FreeReleased();
}

std::vector<std::string> Content::Check() {
    std::vector<std::string> faults;
    const LogConnection collect([&](LogLevel level, std::string_view text) {
        if (level == LogLevel::Error) faults.emplace_back(text);
    });
    records_->CheckAll();
    for (const std::function<void()>& check : checks_) check();
    return faults;
}

namespace detail {

void AddContentType(Content& content, ContentType type) { content.Records().AddType(std::move(type)); }
Record* FindRecord(Content& content, const void* type, std::string_view name) {
    return content.Records().Find(type, name);
}
std::span<Record* const> AllRecords(Content& content, const void* type) { return content.Records().All(type); }
std::shared_ptr<void>& RecordList(Content& content, const void* type) { return content.Records().List(type); }
void AddAssetKind(Content& content, AssetKind kind) { content.Assets().AddKind(std::move(kind)); }
void* LoadKept(Content& content, const void* type, std::string_view typeName, std::string_view path) {
    return content.Assets().LoadKept(type, typeName, path);
}

} // namespace detail

} // namespace platform
