#include "core/collections/Dictionary.h"
#include "core/collections/HashSet.h"
#include "core/collections/Queue.h"
#include "core/collections/SortedList.h"
#include "core/collections/Stack.h"
#include "core/collections/WeakDictionary.h"
#include "core/results/Failures.h"

#include <gtest/gtest.h>
#include <random>
#include <string>
#include <unordered_map>

namespace kt7 {
namespace {

using Keys = std::vector<std::string>;
using Values = std::vector<int>;

TEST(DictionaryTest, NewEntriesTakeThePlaceFreedLast) {
    Dictionary<std::string, int> dictionary{{"a", 1}, {"b", 2}, {"c", 3}, {"d", 4}};
    dictionary.Remove("b");
    dictionary.Remove("c");
    dictionary.Add("e", 5);
    EXPECT_EQ(dictionary.KeysAsArray(), (Keys{"a", "e", "d"}));
    dictionary.Add("f", 6);
    dictionary.Add("g", 7);
    EXPECT_EQ(dictionary.AsArrays(), std::pair(Keys({"a", "f", "e", "d", "g"}), Values({1, 6, 5, 4, 7})));
    dictionary.Clear();
    dictionary.Add("h", 8);
    dictionary.Add("i", 9);
    EXPECT_EQ(dictionary.KeysAsArray(), (Keys{"h", "i"}));
}

TEST(DictionaryTest, ReadsSavedArrays) {
    Dictionary<std::string, int> dictionary{{"x", 9}};
    dictionary.FromArrays({"a", "b", "c"}, {1, 2});
    EXPECT_EQ(dictionary.AsArrays(), std::pair(Keys({"a", "b"}), Values({1, 2})));
    EXPECT_THROW(dictionary.FromArrays({"a", "a", "b"}, {1, 2, 3}), ArgumentException);
    EXPECT_EQ(dictionary.AsArrays(), std::pair(Keys({"a"}), Values({1})));
}

TEST(DictionaryTest, AgreesWithTheStandardOne) {
    Dictionary<int, std::string> dictionary;
    std::unordered_map<int, std::string> standard;
    std::minstd_rand random(1);
    for (int i = 0; i < 20000; ++i) {
        // Multiples of 1024 would collide if the lowest bits chose the bucket.
        const int key = static_cast<int>(random() % 1000) * 1024;
        if (random() % 3 == 0) {
            EXPECT_EQ(dictionary.Remove(key), standard.erase(key) == 1);
        } else {
            dictionary.Set(key, std::to_string(i));
            standard[key] = std::to_string(i);
        }
    }
    const Dictionary<int, std::string> copy = dictionary;
    EXPECT_EQ(copy.Count(), static_cast<int>(standard.size()));
    for (const auto& [key, value] : copy) EXPECT_EQ(value, standard.at(key));
    EXPECT_EQ(copy.TryGet(-1), nullptr);
    EXPECT_THROW(copy.Get(-1), ArgumentException);
}

TEST(DictionaryTest, EntriesMayGoWhileItIsGoneThrough) {
    Dictionary<int, int> dictionary{{1, 0}, {2, 1}, {3, 0}, {4, 1}};
    for (auto entry = dictionary.begin(); entry != dictionary.end();) {
        const auto [key, remove] = *entry++;
        if (remove) dictionary.Remove(key);
    }
    EXPECT_EQ(dictionary.KeysAsArray(), (Values{1, 3}));
}

struct IgnoreCase {
    static std::string Lower(std::string text) {
        for (char& letter : text) letter = static_cast<char>(std::tolower(letter));
        return text;
    }
    bool Equals(const std::string& a, const std::string& b) const { return Lower(a) == Lower(b); }
    size_t Hash(const std::string& text) const { return HashOf(Lower(text)); }
};

TEST(DictionaryTest, KeysMayHaveAnotherEquality) {
    Dictionary<std::string, int, IgnoreCase> dictionary;
    dictionary.Add("Tank", 1);
    EXPECT_TRUE(dictionary.ContainsKey("tANK"));
    const Dictionary<std::string, int> both{{"a", 1}, {"A", 2}};
    EXPECT_THROW((Dictionary<std::string, int, IgnoreCase>(both)), ArgumentException);
}

TEST(HashSetTest, KeepsTheLastElementsAndTheFirstOfEqualOnes) {
    HashSet<int> set{1, 2, 3, 4, 5};
    set.EnsureMaxSize(5);
    EXPECT_EQ(set.Count(), 5);
    set.EnsureMaxSize(2);
    EXPECT_EQ(set.ToArray(), (Values{4, 5}));
    set.EnsureMaxSize(-3);
    EXPECT_TRUE(set.IsEmpty());
    set.FromArray({7, 8, 7});
    EXPECT_EQ(set.ToArray(), (Values{7, 8}));
    EXPECT_FALSE(set.Add(8));
}

TEST(QueueTest, DropsTheOldestItem) {
    Queue<std::string> queue(3);
    const auto view = queue.Values();
    for (const char* item : {"a", "b", "c", "d"}) queue.Enqueue(item);
    EXPECT_EQ(queue.GetValuesAsArray(), (Keys{"b", "c", "d"}));
    EXPECT_EQ(view.Count(), 3);
    EXPECT_EQ(queue.Dequeue(), "b");
    EXPECT_FALSE(queue.Contains("b"));
    queue.Clear();
    EXPECT_EQ(queue.Dequeue(), "");
    EXPECT_EQ(queue.Count(), 0);
    EXPECT_THROW(Queue<int>(0), ArgumentException);
}

TEST(WeakDictionaryTest, CleanupRemovesOnlyWhatIsGone) {
    WeakDictionary<int, std::string> dictionary;
    const auto held = std::make_shared<std::string>("held");
    dictionary.Add(1, std::make_shared<std::string>("gone"));
    dictionary.Add(2, held);
    EXPECT_EQ(dictionary.Lock(1), nullptr);
    EXPECT_EQ(dictionary.Lock(2), held);
    EXPECT_EQ(dictionary.Count(), 2);
    dictionary.Cleanup();
    EXPECT_EQ(dictionary.KeysAsArray(), (Values{2}));
}

TEST(SortedListTest, KeepsItsOrder) {
    SortedList<int, char> list(Dictionary<int, char>{{3, 'c'}, {1, 'a'}});
    list.Add(2, 'b');
    EXPECT_THROW(list.Add(2, 'x'), ArgumentException);
    std::string order;
    for (const auto& [key, value] : list) order += value;
    EXPECT_EQ(order, "abc");
    EXPECT_TRUE(list.Remove(1));
    EXPECT_EQ(list[0].first, 2);
    Stack<int> stack;
    stack.Push(1);
    stack.Push(2);
    EXPECT_EQ(stack.Pop(), 2);
    EXPECT_EQ(stack.Peek(), 1);
}

} // namespace
} // namespace kt7
