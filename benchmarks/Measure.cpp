#include "benchmarks/Measure.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <map>

namespace {
constexpr int cRounds = 15;
constexpr double cRoundMilliseconds = 20;

std::map<std::string, void (*)()>& Benchmarks() {
    static std::map<std::string, void (*)()> benchmarks;
    return benchmarks;
}

double MillisecondsOf(const Measure::Work& work, int times) {
    const auto start = std::chrono::steady_clock::now();
    for (int i = 0; i < times; ++i) work();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count() / times;
}
}

Measure::Measure(std::string name) : name(std::move(name)) {}

Measure& Measure::Ours(Work work) {
    ours.work = std::move(work);
    return *this;
}

Measure& Measure::Peer(Work work) {
    peers.push_back({std::move(work)});
    return *this;
}

// The turns alternate and the best one counts, so that a busy moment of the machine favours nobody.
void Measure::Run() {
    std::vector<Timed*> all{&ours};
    for (Timed& peer : peers) all.push_back(&peer);
    for (Timed* timed : all) timed->best = MillisecondsOf(timed->work, 1);
    for (int round = 0; round < cRounds; ++round)
        for (Timed* timed : all)
            timed->best =
                std::min(timed->best, MillisecondsOf(timed->work, 1 + int(cRoundMilliseconds / (timed->best + 1e-6))));
}

void Measure::PrintColumns(const std::string& peer, double last) {
    std::printf("%-32s %10.4f %10s %8.4f\n", name.c_str(), ours.best, peer.c_str(), last);
    std::fflush(stdout);
}

void Measure::Print() {
    Run();
    const double peer =
        std::min_element(peers.begin(), peers.end(), [](auto& a, auto& b) { return a.best < b.best; })->best;
    char text[32];
    std::snprintf(text, sizeof text, "%.4f", peer);
    PrintColumns(text, peer / ours.best);
}

void Measure::PrintShare(double budget, const Work& part) {
    if (part) Peer(part);
    Run();
    PrintColumns("-", (part ? peers.back() : ours).best / budget);
}

void Measure::PrintTaken(double milliseconds, double budget) {
    ours.best = milliseconds;
    PrintColumns("-", milliseconds / budget);
}

Benchmark::Benchmark(const char* name, void (*run)()) { Benchmarks()[name] = run; }

int main(int count, char** arguments) {
    const std::string wanted = count > 1 ? arguments[1] : "";
    for (auto& [name, run] : Benchmarks())
        if (name.compare(0, wanted.size(), wanted) == 0) run();
}
