#include "framework/app/diagnosis/Profiler.h"

#include <algorithm>
#include <cstdint>
#include <map>
#include <vector>

#include "framework/app/basics/Helpers.h"
#include "platform/system/Text.h"
#include "platform/system/Time.h"

namespace {

struct Sample {
    const char* section;
    uint64_t time;  // nanoseconds
    bool begin;
};

struct Section {
    uint64_t start = 0, total = 0, longest = 0;
    int depth = 0, calls = 0;

    void Add(const Sample& sample) {
        if (sample.begin) {
            ++calls;
            if (++depth == 1) start = sample.time;
        } else if (--depth == 0) {
            total += sample.time - start;
            longest = std::max(longest, sample.time - start);
        }
    }
};

struct Run {
    bool active = false;
    uint64_t start = 0, total = 0;
    int nesting = 0;
    std::vector<Sample> samples;
    std::map<std::string, Section, platform::StringLessNoCase> sections;
};

Run run;

double Milliseconds(uint64_t nanoseconds) { return double(nanoseconds) / 1e6; }

}

void StartProfiling() {
    run.samples.clear();
    run.sections.clear();
    run.active = true;
    run.start = platform::Nanoseconds();
}

void StopProfiling() {
    run.total = platform::Nanoseconds() - run.start;
    for (const Sample& sample : run.samples) {
        if (sample.begin || run.sections.count(sample.section)) run.sections[sample.section].Add(sample);
    }
    run.samples.clear();
    run.active = false;
}

bool IsProfiling() { return run.active; }

std::string GetProfileReport() {
    std::string report = StrFormat("Total Time: %.2f\n", Milliseconds(run.total));
    for (const auto& [name, section] : run.sections) {
        double time = Milliseconds(section.total);
        report +=
            StrFormat("%s (%d calls, %%%.2f time): %.2f (%.2f avg, %.2f longest)\n", name.c_str(), section.calls,
                      time / Milliseconds(run.total) * 100, time, time / section.calls, Milliseconds(section.longest));
    }
    return report;
}

void AddProfileSample(const char* section, bool begin) {
    if (run.active) run.samples.push_back({section, platform::Nanoseconds(), begin});
}

void MarkProfileSection(bool enter) { run.nesting = std::max(run.nesting + (enter ? 1 : -1), 0); }
