#pragma once
#include <functional>
#include <memory>
#include <string>

#include "game/shell/levels/LevelFactory.h"

// Builds the next board on a thread of its own while another one is played. There is one request at a time, and never
// more than one board under construction. All operations belong to the main thread; boards that nobody wants any more
// are deleted there too.
class LevelLoader {
public:
    using Builder = std::function<Board(const std::string& name)>;

    explicit LevelLoader(Builder build);
    ~LevelLoader();  // waits for a board under construction
    LevelLoader(const LevelLoader&) = delete;
    LevelLoader& operator=(const LevelLoader&) = delete;

    // Requests. Start replaces one that still waits out its delay, and refuses while its board is being built.
    bool Start(const std::string& name, bool replay, float delay);
    // What the player wants now: it goes on with a request for the same board and replaces any other. The number tells
    // it from later ones.
    unsigned Request(const std::string& name, bool replay, float delay);
    void Hurry();  // the player waits: no more delay

    // Results.
    bool IsDone() const;  // nothing asked for, or its board is ready, or it could not be built
    bool IsDone(unsigned request) const { return !IsCurrent(request) || IsDone(); }
    bool IsBusy() const;  // the delay is over, and the board is not there yet
    bool IsCurrent(unsigned request) const;
    std::string GetName() const;  // "" without a request
    bool GetReplay() const;
    Board TakeBoard();

    void Reset();                             // forgets the request and its board
    void Cancel();                            // the same, and waits until no board is under construction
    Board BuildNow(const std::string& name);  // waits for it; takes what a request for it has made
    void DeleteDropped();

private:
    struct Order;
    struct Shared;

    std::shared_ptr<Order> Begin(const std::string& name, bool replay, float delay);

    std::shared_ptr<Shared> shared;
    unsigned lastNumber = 0;
};
