#pragma once

#include <memory>
#include <string>

namespace kt7 {

class IUIContext;

// How names are sorted in a language: "apple" before "Zebra", "ä" beside "a". Main thread.
class NameOrder {
public:
    explicit NameOrder(const std::string& language); // such as "de-DE"; without one the order that suits most
    ~NameOrder();

    // That of the device, whatever language the game speaks.
    static const NameOrder& OfDevice(const IUIContext& uiContext);

    // Bytes whose order is that of the names.
    std::string KeyOf(const std::string& name) const;

private:
    struct Collator;
    std::unique_ptr<Collator> collator_;
};

} // namespace kt7
