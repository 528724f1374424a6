#pragma once
#include <optional>
#include <string>

namespace Lumo {

// A server's answer, read piece by piece as it arrives.
class HttpResponse {
public:
    static constexpr size_t cMostBytes = 1 << 20;

    void Add(const std::string& bytes);
    bool WantsMore() const { return stage != Complete && stage != TooLarge; }
    bool IsTooLarge() const { return stage == TooLarge; }

    std::string status;  // "200"; empty until the status line has come. After any other status, nothing more is read.
    std::string content;

private:
    enum Stage { Headers, Body, BodyUntilClosed, ChunkSize, Chunk, ChunkEnd, Complete, TooLarge };

    bool Step();  // false when it needs more
    void ReadHeader(const std::string& line);
    void ReadChunkSize(const std::string& line);
    bool ReadContent();
    std::optional<std::string> TakeLine();

    Stage stage = Headers;
    std::string unread;
    size_t received = 0;
    size_t left = 0;  // of the body or the chunk
    bool chunked = false;
};

}
