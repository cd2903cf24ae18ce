/*
 * Runs whole Hosts inside the test program, mostly without a display, with command lines made up
 * here. Events are raised from within a frame or from a second thread, and a Listener notes in
 * which order they arrive; Run's return value tells how the Host ended. Further tests cover the
 * parts around it: folders and their lock, the language, the log file and the log of crashes.
 * Tests that close streams or die by a signal do so in a child process.
 */
#include "platform/host/Host.h"
#include "platform/base/Log.h"
#include "platform/content/Content.h"
#include "platform/host/Crashes.h"
#include "platform/host/Folders.h"
#include "platform/host/LogFile.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"
#include "support/platform/RecordingLog.h"
#include "support/platform/TemporaryFolder.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <SDL.h>

#include <csignal>
#include <cstdlib>
#include <fcntl.h>
#include <thread>
#include <unistd.h>

namespace {
// Written by the function below and cleared before each run that looks at it, so an empty text
// means that no box was opened.
std::string boxText; // of the last message box
}

// Replaces SDL's function, which waits until somebody closes the box.
extern "C" int SDL_ShowSimpleMessageBox(Uint32, const char*, const char* text, SDL_Window*) {
    // SDL takes 0 as success, so the caller goes on as if the box had been closed.
    boxText = text;
    return 0;
}

namespace platform {
namespace {

using testing::ElementsAre;

// Builds what main() would get. `pointers` leads into `texts`, so `texts` mustn't change
// afterwards.
struct Arguments {
    explicit Arguments(std::vector<std::string> list) : texts(std::move(list)) {
        // Comes before the pointers are taken: inserting moves the strings, and short ones keep
        // their characters inside themselves.
        texts.insert(texts.begin(), "program");
        for (std::string& text : texts) pointers.push_back(text.data());
    }
    int Count() const { return static_cast<int>(pointers.size()); }

    std::vector<std::string> texts;
    std::vector<char*> pointers;
};

// Removes environment variables, and restores them at the end of a test.
class WithoutVariables {
public:
    explicit WithoutVariables(std::initializer_list<const char*> names) {
        for (const char* name : names) {
            // The pointer leads into the environment, so the value is copied before the variable
            // is removed. nullopt marks one that wasn't set, which is different from one set to
            // nothing.
            const char* value = std::getenv(name);
            former_.emplace_back(name, value ? std::optional<std::string>(value) : std::nullopt);
            unsetenv(name);
        }
    }
    WithoutVariables(const WithoutVariables&) = delete;
    ~WithoutVariables() {
        // Only the variables named in the constructor are restored, so a test has to name each one
        // that it sets. Those that weren't set before are removed again.
        for (const auto& [name, value] : former_) value ? setenv(name, value->c_str(), 1) : unsetenv(name);
    }

private:
    std::vector<std::pair<const char*, std::optional<std::string>>> former_;
};

// Notes what happens to it in `heard`, which belongs to the test. `heard` must be set before the
// first event and outlive the component, which writes to it even while it is destroyed.
struct Listener : Component {
    std::vector<std::string>* heard = nullptr;
    std::function<void(int)> onFrame;

    void OnFrame() override {
        if (onFrame) onFrame(World::Now().Time().FrameNumber());
    }
    void OnAppPause(bool paused) override { heard->push_back(paused ? "pause" : "resume"); }
    void OnAppQuit() override { heard->push_back("quit"); }
    void OnDestroyed() override { heard->push_back("destroyed"); }
};

TEST(HostTest, FiveSecondsWithoutADisplay) {
    std::signal(SIGHUP, SIG_DFL); // under nohup, SIGHUP would be ignored
    const tests::TemporaryFolder folder;
    const tests::RecordingLog log;
    // Options can be written as --name=value or as two arguments. The 30 seconds are only a limit,
    // in case the signal below doesn't end the run.
    Arguments arguments({"--device", "null", "--seconds=30", "--seed", "7", "--link", "game://start", "--data",
                         (folder.Path() / "data").string()});
    Host host({.Name = "Test"}, arguments.Count(), arguments.pointers.data());
    std::vector<std::string> heard;
    host.OnDeepLink = [&](std::string link) { heard.push_back(link); };
    host.OnLowMemory = [&] { heard.push_back("low memory"); };

    std::thread waker;
    double background = 0;
    const int code = host.Run([&] {
        // The link from the command line is asked for and not sent to OnDeepLink, which is why
        // `heard` doesn't contain it.
        EXPECT_EQ(host.LaunchLink(), "game://start");
        Listener& listener = Create("Listener").Add<Listener>();
        listener.heard = &heard;
        listener.onFrame = [&](int frame) {
            if (frame == 10) {
                // The pause is raised last but heard first: link and low memory are passed on once
                // the listener knows that it is in the background.
                host.RaiseLink("game://tank");
                host.RaiseLowMemory();
                host.RaisePause(true);
                background = World::Now().Time().Seconds();
                // No frames run during the pause, so only another thread can end it.
                waker = std::thread([&] {
                    std::this_thread::sleep_for(std::chrono::milliseconds(50));
                    host.RaisePause(false);
                });
            }
            // At least 50 ms pass between frames 10 and 11, but the game's clock may advance by
            // less than 20 ms.
            EXPECT_TRUE(frame != 11 || World::Now().Time().Seconds() - background < 0.02) << "time stands still";
            // By default this signal would end the program at once, without "quit" or "destroyed".
            if (frame == 200) std::raise(SIGPIPE); // as if the program that reads the output had ended
            // Ends the run in the regular way: quit, then the objects are destroyed, and Run
            // returns 0. No further frame may follow.
            if (frame == 300) std::raise(SIGHUP);
            EXPECT_LE(frame, 300);
        };
    });
    // A std::thread that is destroyed without a join ends the program.
    waker.join();
    EXPECT_EQ(code, 0);
    EXPECT_THAT(heard, ElementsAre("pause", "low memory", "game://tank", "resume", "quit", "destroyed"));
    EXPECT_TRUE(std::filesystem::exists(folder.Path() / "data" / "log.txt"));
}

// Systems end programs in the background, first those that take the most memory.
TEST(HostTest, AWhileInTheBackgroundFreesMemoryOnce) {
    Arguments arguments({"--device", "null", "--seconds=30"});
    Host host({.SecondsUntilTidy = 0.05f}, arguments.Count(), arguments.pointers.data());
    std::vector<std::string> heard;
    // Destroys the listener during the pause. That it hears "destroyed" before "return" shows that
    // objects are removed even while no frames run, and it is why neither "resume" nor "quit"
    // follows.
    host.OnLowMemory = [&] {
        heard.push_back("low memory");
        Destroy(&World::Now().FindFirst<Listener>()->Owner());
    };
    std::thread waker;
    EXPECT_EQ(host.Run([&] {
        // Nobody has set OnDeepLink yet, so the link is kept and LaunchLink returns it.
        host.RaiseLink("too early");
        Listener& listener = Create("Listener").Add<Listener>();
        listener.heard = &heard;
        listener.onFrame = [&](int) {
            EXPECT_EQ(host.LaunchLink(), "too early");
            host.OnDeepLink = [&](const std::string& link) {
                heard.push_back(link);
                host.Quit();
            };
            host.RaisePause(true);
            // The frame function must run only once, since assigning to a thread that wasn't
            // joined ends the program. The pause takes care of that.
            waker = std::thread([&] {
                // Many times SecondsUntilTidy, so a Host that freed memory again and again would
                // be heard more than once.
                std::this_thread::sleep_for(std::chrono::milliseconds(700));
                host.RaiseLink("return"); // which the main thread hears
            });
        };
    }),
              0);
    waker.join();
    EXPECT_THAT(heard, ElementsAre("pause", "low memory", "destroyed", "return"));
}

TEST(HostTest, OptionsFoldersAndScreen) {
    {
        Arguments wrong({"--sise", "3"});
        // An unknown option gives 2, and the start function isn't called.
        EXPECT_EQ(Host({}, wrong.Count(), wrong.pointers.data()).Run([] { FAIL(); }), 2);
    }
    std::filesystem::path temporary;
    {
        Arguments given(
            {"--size", "800x600", "--safe-area", "10,20,30,40", "--dpi", "160", "--career", "Reef", "--fresh"});
        // `career` is declared with a name for its value and takes the next argument, while
        // `fresh` stands alone. Option returns nullopt only for what wasn't given.
        Host host({.MoreOptions = {{"career", "NAME", ""}, {"fresh", "", ""}}}, given.Count(), given.pointers.data());
        EXPECT_EQ(host.Option("career"), "Reef");
        EXPECT_EQ(host.Option("fresh"), "");
        EXPECT_EQ(host.Option("other"), std::nullopt);
        temporary = host.Folder(SystemFolder::Persistent);
        EXPECT_TRUE(std::filesystem::is_directory(temporary));
        host.SetClipboard("text");
        EXPECT_EQ(host.Clipboard(), "text");
        host.SetOnline(false);
        EXPECT_FALSE(host.IsOnline());
        host.SetScreen(ScreenInfo{{800, 600}, {0, 0, 800, 600}, 0});
        EXPECT_EQ(host.Screen().Size.x, 800);
    }
    // The folder was made for this run and goes with the Host, which has ended with the block.
    EXPECT_FALSE(std::filesystem::exists(temporary));
}

TEST(HostTest, TwoProgramsNeverShareTheirProgress) {
    const tests::TemporaryFolder folder;
    Arguments arguments({"--device", "null", "--seconds=1", "--data", folder.Path().string()});
    // Returns the exit code of a Host that uses the same folder: 1 if somebody else holds the
    // lock, 0 if it could run. ShareFolders lets it run in spite of the lock.
    const auto run = [&](bool shares) {
        Host host({}, arguments.Count(), arguments.pointers.data());
        if (shares) host.ShareFolders();
        return host.Run([] {});
    };
    {
        Folders other("Other");
        other.Settle(folder.Path());
        // The lock belongs to the Folders object, not to the process, so one test program can play
        // several programs.
        EXPECT_TRUE(other.Lock());
        EXPECT_EQ(run(false), 1);
        EXPECT_EQ(run(true), 0);
        // CallOwner waits for an answer, so the owner has to give it from another thread. The join
        // comes before `other` goes out of scope.
        std::thread owner([&] {
            std::this_thread::sleep_for(std::chrono::milliseconds(50));
            other.Answer();
        });
        Folders second("Second");
        second.Settle(folder.Path());
        EXPECT_EQ(second.CallOwner(), Folders::Answers::IsInFront);
        owner.join();
    }
    EXPECT_EQ(run(false), 0);
    Folders third("Third");
    third.Settle(folder.Path());
    // On the heap, so that the thread can end it while `third` waits for its answer.
    auto ending = std::make_unique<Folders>("Ending");
    ending->Settle(folder.Path());
    EXPECT_TRUE(ending->Lock());
    std::thread end([&] {
        std::this_thread::sleep_for(std::chrono::milliseconds(150));
        ending.reset();
    });
    // When the owner ends instead of answering, the caller takes over the lock, so the run below
    // is refused.
    EXPECT_EQ(third.CallOwner(), Folders::Answers::HasEnded);
    end.join();
    EXPECT_EQ(run(false), 1) << "they are the third one's now";
}

TEST(HostTest, OnlyTheFolderForSavesMustExist) {
    const tests::TemporaryFolder home;
    // A file stands where the folder for caches would be, so that folder can't be made and
    // Temporary has to be found elsewhere.
    home.Write(".cache", "a file");
    // A link to a disk that isn't connected.
    std::filesystem::create_symlink("/nowhere/Pictures", home.Path() / "Pictures");
    {
        // The XDG variables would take precedence over HOME and lead out of the test's folder.
        const WithoutVariables plain{"HOME", "XDG_DATA_HOME", "XDG_CACHE_HOME", "XDG_CONFIG_HOME"};
        setenv("HOME", home.Path().c_str(), 1);
        Folders folders("Test");
        folders.Settle({});
        EXPECT_TRUE(std::filesystem::is_directory(folders.Get(SystemFolder::Persistent)));
        EXPECT_TRUE(std::filesystem::is_directory(folders.Get(SystemFolder::Temporary)));
        // The path is returned although the link leads nowhere: a missing folder for pictures is
        // no reason to fail.
        EXPECT_EQ(folders.Get(SystemFolder::Pictures), home.Path() / "Pictures");
    }

    for (const char* device : {"null", "window"}) {
        boxText.clear();
        // A folder can't be made below a file, so Run gives 1 without calling the start function.
        Arguments arguments({"--device", device, "--data", (home.Path() / ".cache/data").string()});
        EXPECT_EQ(Host({}, arguments.Count(), arguments.pointers.data()).Run([] { FAIL(); }), 1);
        // Who starts the game by a double click sees no terminal.
        EXPECT_EQ(boxText.find("can't make the folder") != boxText.npos, device == std::string("window"));
    }
}

TEST(HostTest, SpeaksTheLanguageOfOtherPrograms) {
    struct Row {
        std::vector<std::pair<const char*, const char*>> variables;
        const char* language;
    };
    // LC_ALL comes before LC_MESSAGES and LANG, and an empty one counts as not set. LANGUAGE comes
    // before them, unless the locale is C, and only its first entry is used. If that has no
    // country, the locale gives it: "fr:en" with de_CH becomes fr-CH.
    const Row rows[] = {
        {{}, "en-US"},
        {{{"LANG", "C.UTF-8"}}, "en-US"},
        {{{"LANG", "tr"}}, "tr"},
        {{{"LANG", "sr_RS.UTF-8@latin"}, {"LC_ALL", ""}}, "sr-RS"},
        {{{"LANG", "en_GB.UTF-8"}, {"LC_MESSAGES", "de_AT.UTF-8"}}, "de-AT"},
        {{{"LANG", "en_GB.UTF-8"}, {"LC_MESSAGES", "de_AT.UTF-8"}, {"LC_ALL", "it_IT"}}, "it-IT"},
        {{{"LANG", "de_CH.UTF-8"}, {"LANGUAGE", "fr:en"}}, "fr-CH"},
        {{{"LANG", "de_CH.UTF-8"}, {"LANGUAGE", "pt_BR:pt"}}, "pt-BR"},
        {{{"LANG", "de_CH.UTF-8"}, {"LANGUAGE", "fr"}, {"LC_ALL", "C"}}, "en-US"},
    };
    for (const auto& [variables, language] : rows) {
        // Made anew for each row, so no variable of one row reaches the next.
        const WithoutVariables plain{"LANGUAGE", "LC_ALL", "LC_MESSAGES", "LANG"};
        for (const auto& [name, value] : variables) setenv(name, value, 1);
        EXPECT_EQ(Host().Language(), language);
    }
}

// Otherwise the log would be written into such a file.
TEST(HostTest, NoFileGetsTheNumberOfAClosedStream) {
    const auto start = [] {
        for (const int stream : {STDIN_FILENO, STDOUT_FILENO, STDERR_FILENO}) close(stream);
        const Host host;
        // open() returns the lowest free number. It is above 2 only if the Host has filled the
        // three closed ones. _exit leaves at once, while the Host still exists.
        _exit(open("/", O_RDONLY) > STDERR_FILENO ? 0 : 1);
    };
    EXPECT_EXIT(start(), testing::ExitedWithCode(0), "");
}

TEST(HostTest, CheckContentFailsOnFaults) {
    const tests::TemporaryFolder folder;
    folder.Write("content/templates/Good.json", "{}");
    const std::string data = (folder.Path() / "data").string();
    const auto check = [&] {
        // A new Host for each check, which reads the content from the start. The game itself must
        // not start, hence FAIL.
        Arguments arguments({"--check-content", "--data", data});
        Host host({.ContentFolder = folder.Path() / "content"}, arguments.Count(), arguments.pointers.data());
        return host.Run([] { FAIL(); });
    };
    EXPECT_EQ(check(), 0);
    folder.Write("content/templates/Bad.json", R"({"has": "Nothing"})");
    const tests::RecordingLog log;
    EXPECT_EQ(check(), 1);
    EXPECT_TRUE(log.Has("there is no component \"Nothing\""));
}

TEST(LogFileTest, KeepsOnePredecessor) {
    const tests::TemporaryFolder folder;
    {
        // The block ends the LogFile before the sizes are measured.
        const LogFile file(folder.Path(), 300);
        for (int i = 0; i < 30; ++i) Log(LogLevel::Info, "line " + std::to_string(i));
    }
    EXPECT_LE(std::filesystem::file_size(folder.Path() / "log.txt"), 300u);
    // file_size throws if there is no such file, so this also shows that the log was moved on when
    // it reached its limit.
    EXPECT_LE(std::filesystem::file_size(folder.Path() / "log-before.txt"), 300u);
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder.Path()), {}), 2);
}

TEST(LogFileTest, EndsWithTheCallStackOfACrash) {
    const tests::TemporaryFolder folder;
    const std::filesystem::path log = folder.Path() / "log.txt";
    const auto crash = [&] {
        std::signal(SIGSEGV, SIG_DFL); // instead of the sanitizer's handler
        // Comes after the line above, which would otherwise remove the handler that this sets.
        LogCrashes(log);
        std::raise(SIGSEGV);
    };
    // The handler writes the log but doesn't swallow the signal: the child must still die by
    // SIGSEGV, as the system expects of a crash. Its file stays for us to read.
    EXPECT_EXIT(crash(), testing::KilledBySignal(SIGSEGV), "crashed by SIGSEGV");
    std::ifstream file(log);
    const std::string text(std::istreambuf_iterator<char>(file), {});
    EXPECT_THAT(text, testing::ContainsRegex("^error: crashed by SIGSEGV\n.*tests_platform(\\(\\+|\\[)0x"));
}

} // namespace
} // namespace platform
