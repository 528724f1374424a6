#pragma once

#include <functional>
#include <string>
#include <vector>

// One line of the benchmark: our operation, timed in turns with other libraries' operations on the same work.
class Measure {
public:
    using Work = std::function<void()>;

    explicit Measure(std::string name);

    Measure& Ours(Work work);
    Measure& Peer(Work work);

    // Prints the line: name, our time, the fastest peer's time, peer's time / ours.
    void Print();
    // For an operation that no peer has: prints our time, and in the last column the share of `budget` milliseconds
    // that it takes, or that only `part` of it takes.
    void PrintShare(double budget, const Work& part = nullptr);
    // The same for a time that was taken elsewhere.
    void PrintTaken(double milliseconds, double budget);

private:
    struct Timed {
        Work work;
        double best = 1e300;
    };

    void Run();
    void PrintColumns(const std::string& peer, double last);

    std::string name;
    Timed ours;
    std::vector<Timed> peers;
};

// Adds a function that measures one or more lines; `measure NAME` runs those whose names start with NAME.
struct Benchmark {
    Benchmark(const char* name, void (*run)());
};
