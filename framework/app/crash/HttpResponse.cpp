#include "framework/app/crash/HttpResponse.h"

#include <algorithm>
#include <cstdlib>

#include "framework/app/basics/Helpers.h"

namespace Lumo {

void HttpResponse::Add(const std::string& bytes) {
    received += bytes.size();
    if (received > cMostBytes) stage = TooLarge;
    unread += bytes;
    while (WantsMore() && Step()) {
    }
}

bool HttpResponse::Step() {
    if (stage == Body || stage == BodyUntilClosed || stage == Chunk) return ReadContent();
    const std::optional<std::string> line = TakeLine();
    if (!line) return false;
    if (stage == Headers) ReadHeader(*line);
    else if (stage == ChunkSize) ReadChunkSize(*line);
    else stage = ChunkSize;
    return true;
}

void HttpResponse::ReadHeader(const std::string& line) {
    const size_t colon = line.find(':');
    const std::string name = Lower(line.substr(0, colon)), value = Lower(Trim(line.substr(colon + 1)));
    if (line.starts_with("HTTP/1.") && line.size() > 9) {
        status = line.substr(9, 3);
        if (status != "200") stage = Complete;
    } else if (name == "transfer-encoding") {
        chunked = value != "identity";
    } else if (name == "content-length") {
        left = size_t(std::max(std::strtoll(value.c_str(), nullptr, 10), 0LL));
    } else if (line.empty()) {
        stage = chunked ? ChunkSize : left > cMostBytes ? TooLarge : left > 0 ? Body : BodyUntilClosed;
    }
}

void HttpResponse::ReadChunkSize(const std::string& line) {
    left = std::strtoull(line.c_str(), nullptr, 16);
    stage = left > cMostBytes ? TooLarge : left > 0 ? Chunk : Complete;
}

bool HttpResponse::ReadContent() {
    const size_t count = stage == BodyUntilClosed ? unread.size() : std::min(left, unread.size());
    content.append(unread, 0, count);
    unread.erase(0, count);
    if (stage == BodyUntilClosed || (left -= count) > 0) return false;
    stage = stage == Chunk ? ChunkEnd : Complete;
    return true;
}

std::optional<std::string> HttpResponse::TakeLine() {
    const size_t end = unread.find('\n');
    if (end == std::string::npos) return std::nullopt;
    std::string line = unread.substr(0, end);
    unread.erase(0, end + 1);
    if (line.ends_with('\r')) line.pop_back();
    return line;
}

}
