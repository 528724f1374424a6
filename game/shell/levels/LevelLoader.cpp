#include "game/shell/levels/LevelLoader.h"

#include <mutex>
#include <vector>

#include "framework/ui/Widget.h"
#include "platform/system/Threads.h"
#include "platform/system/Time.h"

struct LevelLoader::Order {
    unsigned number;
    std::string name;
    bool replay;
    float delay;
    uint32_t start = platform::Milliseconds();
    bool building = false;
    bool done = false;
    Board board{};

    bool IsDelayed() const {
        constexpr int shortestDelay = 100;
        const int milliseconds = int(delay * 1000);
        return milliseconds > shortestDelay && platform::Milliseconds() - start < uint32_t(milliseconds);
    }
};

// Lives as long as the last worker.
struct LevelLoader::Shared {
    Builder build;
    std::mutex builder;  // held while a board is built
    std::mutex lock;     // guards the rest, and is never held for long
    std::shared_ptr<Order> current;
    std::vector<Board> dropped;

    bool Waits(const Order& order) {
        std::lock_guard guard(lock);
        return current.get() == &order && order.IsDelayed();
    }

    void Work(Order& order) {
        while (Waits(order)) platform::Sleep(10);
        std::lock_guard building(builder);
        {
            std::lock_guard guard(lock);
            if (current.get() != &order) return;
            order.building = true;
        }
        Board board = build(order.name);
        std::lock_guard guard(lock);
        order.done = true;
        (current.get() == &order ? order.board : dropped.emplace_back()) = std::move(board);
    }

    void Drop() {
        if (current && current->board) dropped.push_back(std::move(current->board));
        current = nullptr;
    }
};

LevelLoader::LevelLoader(Builder build) : shared(std::make_shared<Shared>()) { shared->build = std::move(build); }
LevelLoader::~LevelLoader() { Cancel(); }

bool LevelLoader::Start(const std::string& name, bool replay, float delay) {
    {
        std::lock_guard guard(shared->lock);
        if (shared->current && shared->current->building && !shared->current->done) return false;
    }
    Begin(name, replay, delay);
    return true;
}

unsigned LevelLoader::Request(const std::string& name, bool replay, float delay) {
    {
        std::lock_guard guard(shared->lock);
        Order* order = shared->current.get();
        if (order && order->name == name && (!order->done || order->board)) {
            order->replay = replay;
            return order->number;
        }
    }
    return Begin(name, replay, delay)->number;
}

std::shared_ptr<LevelLoader::Order> LevelLoader::Begin(const std::string& name, bool replay, float delay) {
    Reset();
    auto order = std::make_shared<Order>(Order{++lastNumber, name, replay, delay});
    {
        std::lock_guard guard(shared->lock);
        shared->current = order;
    }
    if (!platform::StartThread("loader", [shared = shared, order] { shared->Work(*order); })) {
        order->delay = 0;
        shared->Work(*order);
    }
    return order;
}

void LevelLoader::Hurry() {
    std::lock_guard guard(shared->lock);
    if (shared->current) shared->current->delay = 0;
}

bool LevelLoader::IsDone() const {
    std::lock_guard guard(shared->lock);
    return !shared->current || shared->current->done;
}

bool LevelLoader::IsBusy() const {
    std::lock_guard guard(shared->lock);
    return shared->current && !shared->current->done && !shared->current->IsDelayed();
}

bool LevelLoader::IsCurrent(unsigned request) const {
    std::lock_guard guard(shared->lock);
    return shared->current && shared->current->number == request;
}

std::string LevelLoader::GetName() const {
    std::lock_guard guard(shared->lock);
    return shared->current ? shared->current->name : "";
}

bool LevelLoader::GetReplay() const {
    std::lock_guard guard(shared->lock);
    return shared->current && shared->current->replay;
}

Board LevelLoader::TakeBoard() {
    std::lock_guard guard(shared->lock);
    return shared->current ? std::move(shared->current->board) : nullptr;
}

void LevelLoader::Reset() {
    {
        std::lock_guard guard(shared->lock);
        shared->Drop();
    }
    DeleteDropped();
}

void LevelLoader::Cancel() {
    Reset();
    { std::lock_guard untilBuilt(shared->builder); }
    DeleteDropped();
}

Board LevelLoader::BuildNow(const std::string& name) {
    if (GetName() == name) {
        Hurry();
        while (!IsDone()) platform::Sleep(10);
        if (Board board = TakeBoard()) return board;
    }
    Reset();
    std::lock_guard building(shared->builder);
    return shared->build(name);
}

void LevelLoader::DeleteDropped() {
    std::vector<Board> boards;
    std::lock_guard guard(shared->lock);
    boards.swap(shared->dropped);
}
