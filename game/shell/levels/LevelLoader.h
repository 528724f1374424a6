#pragma once
#include <functional>
#include <memory>
#include <string>

#include "game/shell/levels/LevelFactory.h"

// Builds the next board on a thread of its own while another one is played. There is one request at a time, and never
// more than one board under construction. All operations belong to the main thread; boards no longer wanted are
// deleted there too.
class LevelLoader {
public:
    using Builder = std::function<Board(const std::string& name)>;

    explicit LevelLoader(Builder build);
    ~LevelLoader();  // waits for a board under construction
    LevelLoader(const LevelLoader&) = delete;
    LevelLoader& operator=(const LevelLoader&) = delete;

    // Requests. Start replaces one that is still waiting out its delay, and refuses while a board is being built.
    bool Start(const std::string& name, bool replay, float delay);
    // What the player wants now: continues a request for the same board and replaces any other. The number returned
    // tells it from later requests.
    unsigned Request(const std::string& name, bool replay, float delay);
    void Hurry();  // the player is waiting: ends the delay

    // Results.
    bool IsDone() const;  // there is no request, or its board is ready or could not be built
    bool IsDone(unsigned request) const { return !IsCurrent(request) || IsDone(); }
    bool IsBusy() const;  // the delay is over, and the board is not there yet
    bool IsCurrent(unsigned request) const;
    std::string GetName() const;  // "" without a request
    bool GetReplay() const;
    Board TakeBoard();

    void Reset();                             // forgets the request and its board
    void Cancel();                            // also waits until no board is under construction
    Board BuildNow(const std::string& name);  // waits for the board; uses what a request for it has built
    void DeleteDropped();

private:
    struct Order;
    struct Shared;

    std::shared_ptr<Order> Begin(const std::string& name, bool replay, float delay);

    std::shared_ptr<Shared> shared;
    unsigned lastNumber = 0;
};
