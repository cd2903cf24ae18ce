#pragma once

#include <memory>
#include <string>
#include <unordered_map>

namespace kt7 {

class IUIContext;

// How names are sorted in a language: "apple" before "Zebra", "ä" beside "a". Main thread.
class NameOrder {
public:
    explicit NameOrder(const std::string& language); // such as "de-DE"; without one the order that suits most
    ~NameOrder();

    // That of the device, whatever language the game speaks.
    static NameOrder& OfDevice(const IUIContext& uiContext);

    // Bytes whose order is that of the names. They stay until the next Forget.
    const std::string& KeyOf(const std::string& name);
    // Between two sorts: lets go of the keys when there are many.
    void Forget();

private:
    struct Collator;
    std::unique_ptr<Collator> collator_;
    std::unordered_map<std::string, std::string> keys_; // lists are sorted again and again
};

} // namespace kt7
