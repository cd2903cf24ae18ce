/*
 * Checks the names that enums and types give for themselves, how tokens follow a Life, and that a
 * log sink may log. The zoo types serve as samples from another namespace.
 */
#include "platform/base/Life.h"
#include "platform/base/NamedEnum.h"
#include "platform/base/TypeName.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>
#include <memory>

namespace zoo {
// Crab is 0, Jelly follows Fish with 6, and Both is 0 | 6, thus 6 again. The value 6 reads as
// "Jelly", the first name, while EnumValues counts both names and gives 5.
PLATFORM_ENUM(Animals, uint8_t, Crab, Fish = 5, Jelly, Both = Crab | Jelly, Far = 1 << 6, )
struct Fin {
    // A virtual function makes the type polymorphic, which is needed to find the TailFin behind a
    // Fin.
    virtual ~Fin() = default;
};
struct TailFin : Fin {};
} // namespace zoo

namespace platform {

TEST(NamedEnum, ReadsItsDeclaration) {
    using zoo::Animals;
    EXPECT_EQ(EnumName(Animals::Jelly), "Jelly");
    EXPECT_EQ(EnumFromName<Animals>("Far"), Animals::Far);
    EXPECT_EQ(EnumFromName<Animals>("Whale"), std::nullopt);
    EXPECT_EQ(EnumValues<Animals>().size(), 5u);
    EXPECT_EQ(EnumName(static_cast<Animals>(99)), "99") << "stored bytes hold unlisted values";
    EXPECT_FALSE(IsDefined(static_cast<Animals>(1)));
}

TEST(TypeName, NamesTypesAndObjects) {
    EXPECT_EQ(TypeName<zoo::TailFin>(), "zoo::TailFin");
    EXPECT_EQ(ShortTypeName<zoo::TailFin>(), "TailFin");
    const std::unique_ptr<zoo::Fin> fin = std::make_unique<zoo::TailFin>();
    EXPECT_EQ(ShortTypeNameOf(*fin), "TailFin");
}

TEST(Life, TokensSeeTheEndAndKeepTheirIdentity) {
    auto life = std::make_unique<Life>();
    const Life::Token first = life->Watch(), second = life->Watch();
    EXPECT_TRUE(first.Alive() && first == second);
    life->SetAlive(false);
    EXPECT_FALSE(first.Alive());
    life->SetAlive(true);
    EXPECT_TRUE(first.Alive());
    // Old tokens see an end here, though the Life goes on and gives out live ones that don't equal
    // them.
    life->Renew();
    EXPECT_FALSE(first.Alive());
    EXPECT_TRUE(life->Watch().Alive());
    EXPECT_FALSE(life->Watch() == first);
    life.reset();
    EXPECT_FALSE(second.Alive());
}

TEST(Log, SinkThatLogsDoesNotCallItself) {
    tests::RecordingLog log;
    // Without a guard in Log this sink would call itself without end.
    const LogConnection echo([](LogLevel level, std::string_view) { Log(level, "again"); });
    Log(LogLevel::Info, "once");
    EXPECT_EQ(log.Lines().size(), 1u);
}

} // namespace platform
