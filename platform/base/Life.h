#pragma once

#include <atomic>
#include <cstddef>
#include <functional>
#include <utility>

namespace platform {

namespace detail {

struct LifeBlock {
    std::atomic<int> holders;
    std::atomic<bool> alive;

    constexpr LifeBlock(int holders, bool alive) : holders(holders), alive(alive) {}
    // Packed side by side, since a frame asks thousands of them.
    static void* operator new(size_t size);
    static void operator delete(void* block);
};

inline constinit LifeBlock NobodysLife{0, false}; // of empty tokens, so that asking one needs no special case

} // namespace detail

// The flag by which others learn that an object is gone. The object holds a Life; who may outlive it keeps a Token.
// A copy of the object has a life of its own.
class Life {
    using Block = detail::LifeBlock;
    static constexpr Block* Nobody = &detail::NobodysLife;

public:
    // One pointer, copied freely and on any thread. Equal tokens watch the same object, also after its end.
    class Token {
    public:
        Token() = default;
        Token(const Token& other) : block_(other.block_) {
            if (block_ != Nobody) block_->holders.fetch_add(1, std::memory_order_relaxed);
        }
        Token(Token&& other) noexcept : block_(std::exchange(other.block_, Nobody)) {}
        Token& operator=(Token other) noexcept {
            std::swap(block_, other.block_);
            return *this;
        }
        ~Token() {
            if (block_ != Nobody) Release(block_);
        }

        // False for an empty token too.
        bool Alive() const { return block_->alive.load(std::memory_order_acquire); }
        bool Empty() const { return block_ == Nobody; }
        bool operator==(const Token& other) const { return block_ == other.block_; }
        size_t Hash() const { return std::hash<const void*>()(block_); }

    private:
        friend class Life;
        explicit Token(Block* block) : block_(block) { block_->holders.fetch_add(1, std::memory_order_relaxed); }
        Block* block_ = Nobody;
    };

    Life() = default;
    Life(const Life&) {}
    Life& operator=(const Life&) { return *this; }
    ~Life() { Renew(); }

    Token Watch() const { return Token(SharedBlock()); }

    bool Alive() const {
        const Block* block = block_.load(std::memory_order_acquire);
        return !block || block->alive.load(std::memory_order_acquire);
    }

    // Tokens read dead from now on, or alive again: while an object's clean-up runs it is still there.
    void SetAlive(bool alive) { SharedBlock()->alive.store(alive, std::memory_order_release); }

    // Ends this life for all who watch it and begins a new one, for objects that are handed to new users.
    void Renew() {
        Block* old = block_.exchange(nullptr, std::memory_order_acq_rel);
        if (!old) return;
        old->alive.store(false, std::memory_order_release);
        Release(old);
    }

private:
    // Made at the first watcher: most objects never have one.
    Block* SharedBlock() const {
        Block* block = block_.load(std::memory_order_acquire);
        if (block) return block;
        Block* fresh = new Block(1, true);
        if (block_.compare_exchange_strong(block, fresh, std::memory_order_acq_rel)) return fresh;
        delete fresh;
        return block;
    }

    static void Release(Block* block) {
        if (block->holders.fetch_sub(1, std::memory_order_acq_rel) == 1) delete block;
    }

    mutable std::atomic<Block*> block_ = nullptr;
};

} // namespace platform

template <>
struct std::hash<platform::Life::Token> {
    size_t operator()(const platform::Life::Token& token) const { return token.Hash(); }
};
