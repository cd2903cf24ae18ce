#pragma once

#include <cstddef>
#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace platform {

class Content;
class LoadHandle;
class SceneObject;
struct FieldInfo;
struct Record;

// One reading of authored data: collects all errors with their places, and keeps what must wait until everything
// stands.
class FieldReader {
public:
    explicit FieldReader(Content& content, std::string file = {}) : content_(content), place_(std::move(file)) {}
    virtual ~FieldReader();

    Content& Files() const { return content_; }

    // Adds an error at the present place, such as: GravelData/Sand.json: dirtAmount: must be a number, not a text
    void Fail(std::string_view what);
    bool Failed() const { return !errors_.empty(); }
    const std::vector<std::string>& Errors() const { return errors_; }

    // A part of the data, for messages, as long as it lives.
    class Within {
    public:
        Within(FieldReader& reader, std::string_view name);
        Within(FieldReader& reader, size_t index);
        Within(const Within&) = delete;
        ~Within() { reader_.place_.resize(length_); }

    private:
        FieldReader& reader_;
        size_t length_;
    };

    // The field that is being read, with its limits and marks. None at the top.
    const FieldInfo* Field() const { return field_; }
    void SetField(const FieldInfo* field) { field_ = field; }

    // Runs when all objects of the set exist, at the present place. May run again, so it only sets and checks.
    virtual void Later(std::function<void()> finish);
    void RunLater();

    // A field whose asset must be there before an on-demand record is complete. Checks at once that it exists.
    void Mention(const void* type, std::string_view typeName, std::string_view path, std::function<LoadHandle()> begin,
                 bool needed);
    struct Mentioned {
        std::string Place;
        std::function<LoadHandle()> Begin;
        bool Needed;
    };
    const std::vector<Mentioned>& Assets() const { return assets_; }

    // A field that isn't given. True: it has been filled another way.
    virtual bool FillMissing(const FieldInfo& field, void* value) { return false; }
    // An object of the tree that is being read. None, and an error, without such.
    virtual SceneObject* FindNode(std::string_view name);

private:
    struct Waiting {
        std::string Place;
        const FieldInfo* Field;
        std::function<void()> Finish;
    };

    Content& content_;
    std::string place_;
    const FieldInfo* field_ = nullptr;
    std::vector<std::string> errors_;
    std::vector<Waiting> later_;
    std::vector<Mentioned> assets_;
};

// The known name that differs least from a mistyped one, as `, did you mean "…"?`; nothing when none is near.
std::string DidYouMean(std::string_view name, std::span<const std::string> known);

} // namespace platform
